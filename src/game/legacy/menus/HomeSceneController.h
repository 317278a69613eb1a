#pragma once
#include "game/app/stack/SSController.h"
#include "game/kit/bus/MessageBus.h"
#include "game/kit/screens/Scenes.h"
#include "game/songlists/commerce/SongSales.h"

namespace engine {
class Animator;
class Label;
}  // namespace engine

namespace game {

class LastPlayItem;
class LeaderBoardHome;
class SongItemView;

// The older home screen: the last song played, then the hot and the new songs. It slides out to the left when another
// screen begins, and comes back from there.
class HomeSceneController final : public SSController {
public:
    engine::Ref<LeaderBoardHome> leaderBoardHome;
    engine::Ref<LastPlayItem> itemLastPlay;
    engine::Ref<engine::Entity> songContainer;
    engine::Ref<SongItemView> songItem;
    engine::Ref<engine::Entity> goLoginFacebook, goInviteFriend, ojbOnline, TipsObj;
    engine::Ref<engine::Entity> onlineBelow;  // the second way to battles, after the last song
    engine::Ref<engine::Label> lbTips;
    engine::Ref<engine::Animator> anmController;

    void OnKeyBack() override { OnBackScene(); }
    void OnSongItemClicked(const SongPtr& song);
    void OnTryToBuySong(SongItemView& row);
    void ReplayLastSong();
    void RewardVideo() const;
    void OnlineTap() const { OpenBattle("Battle_From_Home"); }
    void OnlineTapbelow() const { OpenBattle("Battle_From_Home_Below"); }
    void OpenCrossPromotionInHome() const;
    static SongPtr LastSong();  // the first one of the song table when none was played yet
    DESCRIBED(HomeSceneController, leaderBoardHome, itemLastPlay, songContainer, songItem, goLoginFacebook,
              goInviteFriend, ojbOnline, onlineBelow, TipsObj, lbTips, anmController, ReplayLastSong, RewardVideo,
              OnlineTap, OnlineTapbelow, OpenCrossPromotionInHome)

private:
    void OnEnabled() override;
    void OnFirstFrame() override;
    void OnDisabled() override;
    void OnSceneChange(Scenes scene);
    void OpenBattle(const char* from) const;
    engine::Routine DelayedSpawnSongItems();
    void SpawnSongsItem();
    void ShowTip() const;
    void RefreshLoginButton() const;

    std::vector<engine::Ref<SongItemView>> items_;
    SongStarter starter_;
    MessageSubscriptions messages_;
};

}  // namespace game
