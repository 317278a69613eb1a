#pragma once
#include "engine/base/types/Type.h"

namespace game {

enum class ActionType : int {
    Navigate = 0,
    PlaySong = 1,
    OpenStore = 2,
    OpenUrl = 3,
    RewardNextSong = 5,
    PlaySongAndUnlock = 6,
    PlayReviewSong = 7,
};
DESCRIBED_ENUM(ActionType, Navigate, PlaySong, OpenStore, OpenUrl, RewardNextSong, PlaySongAndUnlock, PlayReviewSong)

using ActionCallback = std::function<void()>;  // may be empty

// Where a command came from.
namespace ActionFrom {
inline constexpr const char* LOCAL_NOTIFICATION = "ln";
inline constexpr const char* PUSH_NOTIFICATION = "pn";
inline constexpr const char* INGAME_POPUP = "igpopup";
inline constexpr const char* DEEPLINK = "deeplink";
bool IsFromActionSystem(std::string_view placement);
}  // namespace ActionFrom

// Something the game can be told to do. Made from one command, run once.
class IAction {
public:
    virtual ~IAction() = default;
    virtual void InitData(const std::string& json) = 0;
    // Calls one of the two when it is over, which may be frames later.
    virtual void Run(ActionCallback onSuccess, ActionCallback onFail) = 0;
    virtual std::string GetDescription() = 0;  // for analytics
    virtual void SetPlacement(std::string placement) = 0;
    virtual std::string GetID() const = 0;
};

}  // namespace game
