#pragma once
#include "engine/scene/Entity.h"
#include "game/kit/screens/MergeSceneType.h"

namespace game {

enum class MessageBusType : int;

void AskToQuit();  // opens the question, and reports it to analytics
// Has the tab host change to a tab, which analytics takes for the current screen.
void GoToTab(MergeSceneType tab);
// Announces `page` with its id on a tab, once the player is there and its panel has come.
void OpenOnTab(MergeSceneType tab, MessageBusType page, const std::string& id);
std::string WithCapital(std::string_view text);  // "pop": "Pop"

// Shows or hides an object, or the object of a component. Does nothing where the scene has none.
template <class T>
void ShowIfSet(const engine::Ref<T>& part, bool shown) {
    if (!part) return;
    if constexpr (std::is_same_v<T, engine::Entity>) part->SetActive(shown);
    else part->Owner().SetActive(shown);
}

}  // namespace game
