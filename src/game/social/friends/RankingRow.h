#pragma once
#include "engine/draw/Sprite.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/social/SocialHelpers.h"

namespace game {

struct RankingEntry;

// A row of any ranking of players. Whatever part its template lacks is skipped.
class RankingRow : public engine::Component {
public:
    engine::Ref<engine::Label> lbIndex, lbUserName, lbScore, lbLv, lbMultiplier;
    engine::Ref<engine::Image> avatar, flagIcon, medal;
    engine::Ref<engine::Entity> own;
    std::vector<engine::Ref<engine::Image>> marks;
    // A star and a crown, then the two as they look before they are earned.
    std::vector<engine::Ref<engine::Sprite>> markSprites;
    std::vector<engine::Ref<engine::Sprite>> medals;

    void Show(const RankingEntry& entry);
    static std::string ConvertNumToText(int num);  // shortens millions: "2M"
    DESCRIBED(RankingRow, lbIndex, lbUserName, lbScore, lbLv, lbMultiplier, avatar, flagIcon, medal, own, marks,
              markSprites, medals)

private:
    LatePicture avatar_, flag_;
};

}  // namespace game
