#pragma once
#include "engine/scene/Entity.h"
#include "game/kit/bus/MessageBus.h"
#include "game/songlists/older/SongPack.h"

namespace game {

class SongCover;

// The newer row of an album: popular packs may be tried for a video and unlocked for nothing, and clicks are
// reported.
class SongPackUGUI : public SongPack {
public:
    engine::Ref<engine::Entity> btnTrialWithVideo, objBtnUnlock, favoriteIcon, notifyIcon;
    engine::Ref<engine::Entity> snow;            // at Christmas
    engine::Ref<engine::Entity> top, bot, hand;  // where a lesson about trials points; the hand is seen meanwhile
    engine::Ref<SongCover> bgImage;

    void SetUp(Pack pack) override;
    void PlayTrial() override;
    void buyPack() override;
    void OnTrialWithAds_Click();
    void UnLockClick();
    void OnFullET();
    std::array<engine::Vec3, 3> GetVector3sForOnboarding() const;  // until the next SetUp
    DESCRIBED(SongPackUGUI, btnTrialWithVideo, objBtnUnlock, favoriteIcon, notifyIcon, snow, top, bot, hand, bgImage,
              OnTrialWithAds_Click, UnLockClick, OnFullET)

private:
    void LogTrialClick() const;
    void PlaySongTrial(bool isFree);
    MessageSubscriptions video_;
};

}  // namespace game
