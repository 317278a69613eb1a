#pragma once
#include "engine/base/events/Event.h"
#include "engine/scene/Component.h"
#include "game/config/features/SafeModeFeatures.h"
#include "game/safemode/kit/SafeModeSceneName.h"

namespace engine {
class Button;
class CanvasGroup;
}  // namespace engine

namespace game::safemode {

struct SafeModeGameCardData {
    SafeModeSceneName Scene = SafeModeSceneName::EmptyScene;
    SafeModeSpamBypassType BypassType = SafeModeSpamBypassType::None;
    DESCRIBED(SafeModeGameCardData, Scene, BypassType)
};

// A game's card in the selector. A tap opens the game, unless the player gives up while it is still downloaded.
class SafeModeGameSelectItem final : public engine::Component {
public:
    SafeModeGameCardData Data;
    engine::Ref<engine::Button> Button;
    engine::Event<> OnSafeModeGameCardClick;  // the scene change has begun
    engine::Event<> failed;                   // the scene could not be opened

    SafeModeSpamBypassType BypassType() const { return Data.BypassType; }
    bool CanOpen() const;  // false while its game is not in any catalogue
    engine::Task<> LoadScene();
    bool GiveUp();  // false when nothing is downloaded any more
    DESCRIBED(SafeModeGameSelectItem, Data, Button, OnSafeModeGameCardClick)

private:
    void OnCreated() override;
    void OnClick();
    enum class State : std::uint8_t { Ready, Downloading, Opening };
    State state_ = State::Ready;
};

}  // namespace game::safemode
