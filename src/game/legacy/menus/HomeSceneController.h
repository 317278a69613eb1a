#pragma once
#include "game/app/stack/SSController.h"
#include "game/kit/bus/MessageBus.h"
#include "game/songlists/commerce/SongSales.h"

namespace engine {
class Label;
}

namespace game {

class LastPlayItem;
class LeaderBoardHome;
class SongItemView;

// The older home screen: the last song played, then the hot and the new songs.
class HomeSceneController final : public SSController {
public:
    engine::Ref<LeaderBoardHome> leaderBoardHome;
    engine::Ref<LastPlayItem> itemLastPlay;
    engine::Ref<engine::Entity> songContainer, spacer;
    engine::Ref<SongItemView> songItem;
    engine::Ref<engine::Entity> goLoginFacebook, goInviteFriend, ojbOnline, TipsObj;
    engine::Ref<engine::Label> lbTips;

    void OnKeyBack() override { OnBackScene(); }
    void OnSongItemClicked(const SongPtr& song);
    void OnTryToBuySong(SongItemView& row);
    void ReplayLastSong() { OnSongItemClicked(LastSong()); }
    void RewardVideo() const;
    void OnlineTap() const;
    void OpenCrossPromotionInHome() const;
    static SongPtr LastSong();  // or the first of the table
    DESCRIBED(HomeSceneController, leaderBoardHome, itemLastPlay, songContainer, spacer, songItem, goLoginFacebook,
              goInviteFriend, ojbOnline, TipsObj, lbTips, ReplayLastSong, RewardVideo, OnlineTap,
              OpenCrossPromotionInHome)

private:
    void OnEnabled() override;
    void OnFirstFrame() override;
    void OnDisabled() override { messages_.Clear(); }
    engine::Routine DelayedSpawnSongItems();
    void SpawnSongsItem();
    void ShowTip() const;
    void RefreshLoginButton() const;

    std::vector<engine::Ref<SongItemView>> items_;
    SongStarter starter_;
    MessageSubscriptions messages_;
};

}  // namespace game
