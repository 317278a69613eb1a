#include "engine/base/text/Format.h"
#include "engine/ui/Label.h"
#include "game/config/ConfigManager.h"
#include "game/config/remote/GameConfigFirebase.h"
#include "game/player/GlobalService.h"
#include "game/ui/LocalizationData.h"

namespace game {

enum class ItemNotifiChristmas : int { Box = 0, Safe = 1 };

DESCRIBED_ENUM(ItemNotifiChristmas, Box, Safe)

// A row of the seasonal notices: whether its event is still to come, or how long it has left.
class EventPopupItem : public engine::Component {
public:
    ItemNotifiChristmas itemType = ItemNotifiChristmas::Box;
    engine::Ref<engine::Entity> notifiTimeObj, timeCountdownObj;
    engine::Ref<engine::Label> lbTimeLeft;
    DESCRIBED(EventPopupItem, itemType, notifiTimeObj, timeCountdownObj, lbTimeLeft)

private:
    engine::DateTime DateIn(const std::vector<std::string>& dates) const {
        const auto index = static_cast<std::size_t>(itemType);
        const auto date = index < dates.size() ? engine::DateTime::Parse(dates[index], "yyyy/MM/dd") : std::nullopt;
        return date.value_or(engine::DateTime::Of(1970, 1, 1));
    }

    void OnEnabled() override {
        const GameConfigFirebase& config = ConfigManager::Instance().GameConfigsFrb();
        const engine::DateTime now = GlobalService::Instance().GetCurrentUSATimeServer();
        const engine::TimeSpan left = DateIn(config.timeEndEvent) - now;
        const bool isToCome = now <= DateIn(config.timeStartEvent);
        notifiTimeObj->SetActive(isToCome);
        timeCountdownObj->SetActive(!isToCome && left.ticks > 0);
        lbTimeLeft->text =
            left.Days() > 0 ? engine::Format(LocalizationData::Get("liveops.days_left"), left.Days(), left.Hours())
                            : engine::Format(LocalizationData::Get("liveops.hours_left"), left.Hours(), left.Minutes());
    }
};

}  // namespace game
