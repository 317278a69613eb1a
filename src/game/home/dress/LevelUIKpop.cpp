/*
 * Writes the player's level and experience into two labels, either of which may be absent.
 */
#include "engine/base/text/Format.h"
#include "engine/ui/Label.h"
#include "game/player/PlayerDataService.h"

namespace game {

// The skin's level and experience.
class LevelUIKpop : public engine::Component {
public:
    engine::Ref<engine::Label> _txtLevel, _txtExp;
    DESCRIBED(LevelUIKpop, _txtLevel, _txtExp)

private:
    // The values are read once for each enabling; later gains show at the next one.
    void OnEnabled() override {
        const PlayerDataModel& profile = PlayerDataService::Instance().GetPlayerData();
        if (_txtLevel) _txtLevel->SetNumber(profile.LevelNew());
        if (_txtExp) _txtExp->text = engine::Format("{0:N0}/{1:N0} EXP", profile.xp, profile.NextLevelXP());
    }
};

}  // namespace game
