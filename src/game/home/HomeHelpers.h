#pragma once
#include "engine/scene/Entity.h"
#include "game/kit/screens/MergeSceneType.h"

namespace game {

void AskToQuit();  // opens the question, and reports it to analytics
// Has the tab host change to a tab, which analytics takes for the current screen.
void GoToTab(MergeSceneType tab);
std::string WithCapital(std::string_view text);  // "pop": "Pop"

// Shows or hides an object, or the object of a component. Does nothing where the scene has none.
template <class T>
void ShowIfSet(const engine::Ref<T>& part, bool shown) {
    if (!part) return;
    if constexpr (std::is_same_v<T, engine::Entity>) part->SetActive(shown);
    else part->Owner().SetActive(shown);
}

}  // namespace game
