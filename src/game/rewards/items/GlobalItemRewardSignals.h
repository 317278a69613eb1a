#pragma once
#include "engine/base/events/Delegate.h"
#include "engine/base/types/Any.h"
#include "engine/time/Task.h"

// How any feature shows a batch of rewards that it has granted: it fires one of the three "Show" signals on its scope's
// bus. FireAsync is over once the popup is loaded or queued.
namespace engine {
class Entity;
class Sprite;
}  // namespace engine

namespace game {

using RewardIconLoader = std::function<engine::Task<engine::Ref<engine::Sprite>>()>;

enum class GlobalItemRewardPopupType : int { None = 0, SimpleItem = 1, Song = 2 };

// One row of the item reward popup.
struct GlobalItemRewardPopupData {
    using Kind = GlobalItemRewardPopupType;
    using Icon = engine::Ref<engine::Sprite>;

    GlobalItemRewardPopupData() = default;
    GlobalItemRewardPopupData(Kind kind, std::string name, std::string description, RewardIconLoader loader,
                              std::string amountText, int songId = 0);
    GlobalItemRewardPopupData(Kind kind, std::string name, std::string description, RewardIconLoader loader, int amount,
                              int songId = 0);
    GlobalItemRewardPopupData(Kind kind, std::string name, std::string description, Icon icon, int amount,
                              int songId = 0);
    GlobalItemRewardPopupData(Kind kind, std::string name, std::string description, std::string amountText, Icon icon,
                              int songId = 0);
    static GlobalItemRewardPopupData OfSong(int songId);
    // An item of the item database, with its icon, name and description: "Coin", "Diamond", ...
    static GlobalItemRewardPopupData OfItem(const std::string& itemId, int amount);

    Kind PopupType = Kind::None;
    std::string Name, Description;
    RewardIconLoader IconLoader;
    std::string AmountText;
    int SongId = 0;
};

struct GlobalItemRewardShowSimpleItemSignal {
    std::string Name, Description = {};
    int Amount = 0;
    engine::Ref<engine::Sprite> Icon = {};
    RewardIconLoader IconLoader = {};  // goes before the icon
};
struct GlobalItemRewardShowSongSignal {
    int SongId = 0;
};
struct GlobalItemRewardShowManyItemSignal {
    std::vector<GlobalItemRewardPopupData> ItemDataList;
    bool Queueable = true;  // otherwise it lies over an open popup
};

// Sent before a "Show" signal: a copy of the object lies behind the next popup.
struct GlobalItemRewardCustomBg {
    engine::Ref<engine::Entity> BgObject;
};

// A tutorial step for the popup's button.
struct TutorialData {
    engine::Any TutorialStepConfig;
    std::map<std::string, std::string> AnalyticsParams = {};
    engine::Delegate<void()> OnInteract = {}, OnStartStep = {}, OnResetState = {};
};
// Sent once the popup is up; it is dropped while there is none.
struct GlobalItemRewardTutorialSignal {
    game::TutorialData TutorialData;
};

}  // namespace game
