/*
 * Fills the song's title display, either for the challenge mode or for a normal play, and switches
 * off the other one. A normal play has two looks: a short one with name and best score, and a
 * panel that adds the artist and the awards. Best scores of a normal play come from the player's
 * record of the song, those of a challenge from kept preferences. Most wording is looked up by
 * key, and names or scores are put into its bracketed gaps.
 */
#include "game/gameplay/judging/pieces/SongTitleManager.h"

#include "engine/base/text/Format.h"
#include "engine/ui/Label.h"
#include "game/config/abtest/ConfigABThemeSelection.h"
#include "game/config/app/GameConst.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/player/GlobalService.h"
#include "game/player/PlayerDataService.h"
#include "game/player/records/ChallengeBestScore.h"
#include "game/player/run/MultiplierSystem.h"
#include "game/songs/ConfigSongDataItem.h"
#include "game/songs/SongTitle.h"
#include "game/songs/Stars.h"
#include "game/themes/TileSet.h"
#include "game/ui/LocalizationData.h"
#include "game/ui/parts/Amounts.h"
#include "game/ui/states/VisualState.h"

namespace game {
namespace {

// Fills only the first gap: "Best: [score]" with 120 becomes "Best: 120". A text without the gap
// comes back unchanged, and the value is then not shown.
std::string Filled(std::string text, std::string_view gap, const std::string& value) {
    if (const std::size_t at = text.find(gap); at != text.npos) text.replace(at, gap.size(), value);
    return text;
}

std::string ChallengeScore(const char* preference, const char* textKey) {
    const ChallengeBestScore best = ChallengeBestScore::Kept(preference);
    // The kept record is asked for the play mode that is set now, so the same preference can give
    // another score in another mode.
    const std::string score = engine::FormatNumber(best.GetBestScoreByType(GlobalService::Instance().playmode), "N0");
    const std::string text = LocalizationData::Get(textKey);
    // Getting the key itself back means that there is no wording and no gap to fill, so the score
    // is put behind it.
    return text == textKey ? text + score : Filled(text, "[score]", score);
}

// Records from before there was a multiplier have no score with it.
int BestOf(PlayerSongModel* record) {
    // A song without a record counts as a best of 0.
    if (!record) return 0;
    // Written into the record itself and not just returned, so later readers find the filled-in
    // score too.
    if (record->scoreMult == 0) record->scoreMult = record->score;
    return MultiplierSystem::Instance().IsUsingMultiplier() ? record->scoreMult : record->score;
}

}  // namespace

void SongTitleManager::OnEnabled() {
    GamePlayCore& core = GamePlayCore::Instance();
    Listen(core, core.OnGameStart, {this, &SongTitleManager::OnGameStart});
}

void SongTitleManager::ApplySongTitle() {
    const bool isChallenge = GlobalService::Instance().IsChallengeMode();
    challengeObj->SetActive(isChallenge);
    normalObj->SetActive(!isChallenge);
    InitUISong(isChallenge);
}

void SongTitleManager::InitUISong(bool isChallenge) {
    if (isChallenge) InitChallengeModeUI();
    else InitNormalUI();
}

void SongTitleManager::InitNormalUI() {
    const SongPtr song = GlobalService::Instance().CurrentSongPlay();
    // Without a current song the labels and the look stay as they were.
    if (!song) return;
    const auto record = PlayerDataService::Instance().GetSongData(song.get());
    const int best = BestOf(record.get());
    const bool offersThemes =
        ConfigABThemeSelection::RunSelectionTheme() || ConfigABThemeSelection::RunSelectionThemeTiles();
    const bool isPlain = currentTheme && !currentTheme->tiles.empty();
    // The short look needs the V2 selection to be off and also either a theme with tiles of its
    // own or one of the other two selections running. Every other case gets the panel.
    if (!ConfigABThemeSelection::RunSelectionThemeV2() && (isPlain || offersThemes)) {
        songTitleVS->SetState("Normal");
        ShowAmount(*lbHightScore, best);
        lbSongName->SetText(TitleOf(*song));
    } else {
        songTitleVS->SetState("SongPanel");
        // The panel is given at least 0, even if the record holds a negative score.
        InitSongPanel(record.get(), *song, std::max(0, best));
    }
}

void SongTitleManager::InitSongPanel(const PlayerSongModel* record, const ConfigSongDataItem& song, int best) {
    lbHightScore1->SetText("<b>" + LocalizationData::Get("676") + ": </b> <color=\"#FFF800\">" +
                           engine::FormatNumber(best, "N0") + "</color>");
    lbArtistName1->SetText(ArtistOf(song));
    const std::string title = LocalizationData::Get("657");
    if (title != "657") lbSongName1->SetText(Filled(title, "[song]", TitleOf(song)));
    else lbSongName->SetText("Song: " + TitleOf(song));
    // Without a record both are 0, so the stars are shown and none is lit.
    ShowAwards(record ? record->star : 0, record ? record->crown : 0);
}

// Crowns take the place of the stars.
void SongTitleManager::ShowAwards(int star, int crown) const {
    for (int i = 0; i < std::ssize(stars); ++i) {
        VisualState& icon = *stars[static_cast<std::size_t>(i)];
        // The list has to hold the stars first and the crowns from index kStars on.
        const bool isCrown = i >= kStars;
        // One crown is enough to hide all stars; with none, the crowns are hidden instead.
        icon.Owner().SetActive(isCrown == (crown > 0));
        // Lit are the icons below a limit, which for crowns is moved up by kStars: if that is 3,
        // two crowns give a limit of 5 and light icons 3 and 4.
        icon.SetState(i < (isCrown ? crown + kStars : star) ? 1 : 0);
    }
}

void SongTitleManager::InitChallengeModeUI() {
    lbBestScoreChallenge->SetText(ChallengeScore(GameConst::LOCAL_CHALLENGE_MYSCORE, "134"));
    lbWorldScoreChallenge->SetText(ChallengeScore(GameConst::LOCAL_CHALLENGE_WORLDSCORE, "132"));
}

}  // namespace game
