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
    std::vector<engine::Ref<engine::Sprite>> markSprites;  // star, crown, and the two unearned
    std::vector<engine::Ref<engine::Sprite>> medals;

    void Show(const RankingEntry& entry);
    static std::string ConvertNumToText(int num);  // millions as "2M"
    DESCRIBED(RankingRow, lbIndex, lbUserName, lbScore, lbLv, lbMultiplier, avatar, flagIcon, medal, own, marks,
              markSprites, medals)

private:
    LatePicture avatar_, flag_;
};

}  // namespace game
