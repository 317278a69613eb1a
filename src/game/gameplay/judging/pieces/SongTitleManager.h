#pragma once
#include "game/kit/signals/Listener.h"

namespace engine {
class Label;
}

namespace game {

class TileSet;
class VisualState;
struct ConfigSongDataItem;
struct PlayerSongModel;

// Presents the song before its first tap: whose it is, and the player's best; in a challenge the best scores there.
class SongTitleManager : public Listener {
public:
    engine::Ref<engine::Entity> normalObj, challengeObj;                   // one of them is shown
    engine::Ref<VisualState> songTitleVS;                                  // "Normal" or "SongPanel"
    engine::Ref<engine::Label> lbSongName, lbHightScore;                   // seen in "Normal"
    engine::Ref<engine::Label> lbSongName1, lbHightScore1, lbArtistName1;  // seen in "SongPanel"
    std::vector<engine::Ref<VisualState>> stars;  // three stars, then three crowns; state 1: lit
    engine::Ref<engine::Label> lbBestScoreChallenge, lbWorldScoreChallenge;

    void SetCurrentTheme(engine::Ref<TileSet> theme) { currentTheme = theme; }
    void ApplySongTitle();
    void InitUISong(bool isChallenge);

    DESCRIBED(SongTitleManager, normalObj, challengeObj, songTitleVS, lbSongName, lbHightScore, lbSongName1,
              lbHightScore1, lbArtistName1, stars, lbBestScoreChallenge, lbWorldScoreChallenge, ApplySongTitle)

private:
    void OnEnabled() override;
    void OnGameStart(int) { Owner().SetActive(false); }
    void InitNormalUI();
    void InitSongPanel(const PlayerSongModel* record, const ConfigSongDataItem& song, int best);
    void ShowAwards(int star, int crown) const;
    void InitChallengeModeUI();
    engine::Ref<TileSet> currentTheme;
};

}  // namespace game
