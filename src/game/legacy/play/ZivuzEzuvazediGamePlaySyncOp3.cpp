/*
 * Keeps the state of a play and decides what the field shows next. PrepareNewGame clears the last
 * play and lays out the first tiles; OnStartGame sets the state in which OnFrame lets the field
 * move on. Points and stars go into the shared Counter, which CanContinue later weighs against the
 * best score. After a miss or a pause the state passes through Continue before the song goes on.
 */
#include "game/legacy/play/ZivuzEzuvazediGamePlaySyncOp3.h"

#include "engine/motion/TweenValue.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/audio/AudioDeviceDetector.h"
#include "game/audio/AudioEffectManager.h"
#include "game/config/ConfigManager.h"
#include "game/config/app/GameConfigModel.h"
#include "game/config/app/GameConst.h"
#include "game/config/tables/RewardTables.h"
#include "game/kit/bus/MessageBus.h"
#include "game/legacy/OlderPlayHooks.h"
#include "game/legacy/play/field/NoctaviaSoundControlSyncOp3.h"
#include "game/legacy/play/field/OlderTileField.h"
#include "game/legacy/play/tiles/NoteBonus.h"
#include "game/legacy/play/views/EarlierStars.h"
#include "game/legacy/play/views/InfoTile.h"
#include "game/player/GlobalService.h"
#include "game/player/PlayerDataService.h"
#include "game/player/inventory/Counter.h"
#include "game/player/log/LogActionService.h"
#include "game/rewards/DailyQuestService.h"
#include "game/session/bars/SpriteNumberGeneric.h"
#include "game/songs/ConfigSongDataItem.h"
#include "game/songs/SongTitle.h"
#include "game/songs/Stars.h"
#include "game/tiles/NoctaviaGameplayData.h"

namespace game {
namespace {

const GameConfigModel& Config() { return ConfigManager::Instance().GameConfigs(); }

// A song without a record, or with a negative score, counts as 0.
int BestScore() {
    const SongPtr song = GlobalService::Instance().CurrentSongPlay();
    const auto record = PlayerDataService::Instance().GetSongData(song.get());
    return record ? std::max(record->score, 0) : 0;
}

// A count of 0 or below hides all. The index is compared as an int for that reason: unsigned, a
// count of -1 would turn huge and show everything.
void ShowAll(const std::vector<engine::Ref<engine::Entity>>& objects, int count) {
    for (std::size_t i = 0; i < objects.size(); ++i) objects[i]->SetActive(static_cast<int>(i) < count);
}

void ShowPhase(int phase) { MessageBus::Announce({MessageBusType::ActionPhaseBG, phase}); }

}  // namespace

void ZivuzEzuvazediGamePlaySyncOp3::OnEnabled() {
    // The hook is shared and not part of this component, so OnDisabled has to take the handler off
    // again.
    OlderPlayHooks::OnPause() += {this, &ZivuzEzuvazediGamePlaySyncOp3::OnDeveloperPause};
}
void ZivuzEzuvazediGamePlaySyncOp3::OnDisabled() {
    OlderPlayHooks::OnPause() -= {this, &ZivuzEzuvazediGamePlaySyncOp3::OnDeveloperPause};
}
void ZivuzEzuvazediGamePlaySyncOp3::OnFirstFrame() { field->Setup(); }

void ZivuzEzuvazediGamePlaySyncOp3::OnFrame() {
    // Input is handled in every state, even while the field stands still, because a tap is also
    // what goes on after Continue.
    field->OnProcessInputControl();
    if (gameState_ == GameState::Playing || gameState_ == GameState::AutoPlay) field->ProcessUpdate();
}

bool ZivuzEzuvazediGamePlaySyncOp3::PlaysItself() const { return isListenThisSong || GameConst::OfRun().isPlayAuto; }

// --- a new play

void ZivuzEzuvazediGamePlaySyncOp3::PrepareNewGame() {
    // Must come first: the tiles are placed by numTileGenerated_ and by the last tile on the
    // field, and both are reset here.
    ResetGame();
    SpawnTiles();
}
void ZivuzEzuvazediGamePlaySyncOp3::SpawnTiles() {
    for (int i = 0; i < field->Variant().tilesAhead; ++i) GenerateNextTile2();
}
void ZivuzEzuvazediGamePlaySyncOp3::ResetNumtileGeneratedFlowCoffLoop() {
    // Rounds down to whole turns: with 100 notes, 237 becomes 200, so the next tile is note 0 of
    // loop 2. A count already at the start of a turn stays.
    numTileGenerated_ -= numTileGenerated_ % static_cast<int>(NoctaviaGameplayData::Instance().notesData.size());
}

void ZivuzEzuvazediGamePlaySyncOp3::ResetGame() {
    // Ends what still waits from the last play; a leftover WaitForTap would otherwise put the new
    // play into Continue.
    EndRoutines();
    gameState_ = GameState::Invalid;
    ShowAll(starList, 0);
    ShowAll(crownList, 0);
    for (const auto& notice : {endLessIcon, questFinishIcon, endlessLabel}) notice->SetActive(false);
    const bool isEarlier = !field->Variant().meetsFinger;
    StarLocationControler->SetActive(!isEarlier);
    isEarlier ? earlierStars->ResetGame() : ShowPhase(0);
    numContinue = numTileGenerated_ = 0;
    isListenThisSong = isPausedByPhone_ = false;
    NoctaviaGameplayData::IsChallengeMode()
        ? infoTile->SetScoreInfo()
        : infoTile->SetSongInfo(TitleOf(*GlobalService::Instance().CurrentSongPlay()), BestScore());
    TheCounter().Clear();
    scoreDisplay->Owner().SetActive(true);
    scoreDisplay->RenderNumber(0);
    field->ResetForNewGame();
    tilesContainer->SetActive(true);
}

// After its last note the song begins again, further up the field.
void ZivuzEzuvazediGamePlaySyncOp3::GenerateNextTile2() {
    constexpr float kBetweenTurns = 2000;
    const NoteList& notes = NoctaviaGameplayData::Instance().notesData;
    const ConfigSongDataItem& song = *GlobalService::Instance().CurrentSongPlay();
    const auto& last = *notes.at(notes.size() - 1);
    const bool meetsFinger = field->Variant().meetsFinger;
    // Makes one tile per call. Each pass takes the next note, and a note that is left out still
    // uses up its number.
    for (;;) {
        const auto index = static_cast<std::size_t>(numTileGenerated_) % notes.size();
        // Index and loop come from the same count, which is raised only after both are read: with
        // 100 notes, 205 gives index 5 in loop 2.
        const int loop = numTileGenerated_++ / static_cast<int>(notes.size());
        const NotePtr& note = notes[index];
        // The height of one whole turn. If the last note comes at 60 and lasts 1, and
        // beginDistanceBySecond is 500, it is (60 + 1 + 1) * 500 + 2000 = 33000. A note at 10 then
        // lies at 5000 in loop 0 and at 38000 in loop 1, before the added distances.
        const float turn = (last.timeAppear + last.duration + 1) * song.beginDistanceBySecond + kBetweenTurns;
        const float y = turn * static_cast<float>(loop) + note->timeAppear * song.beginDistanceBySecond +
                        song.addExtraDistance + Config().ANDROID_ADD_DISTANCE;
        // What would appear below the upper edge of the screen is left out: tiles come in from above.
        const float lowest = std::max(field->GetTopPositionY(), field->cacheLastPosLimit);
        // Only the later variant leaves notes out, and never one whose noteOrder is 0.
        if (meetsFinger && note->noteOrder > 0 && y + field->distanTouchFalse < lowest) continue;

        // The song is kept sounding until the next note: one at 2.0 followed by one at 2.5 gets
        // 0.5. The last note has no next one and reaches to the end of the clip.
        const float end = index + 1 < notes.size() ? notes[index + 1]->timeAppear : field->audio1->GetCurrentClipTime();
        note->timeKeepSong = end - note->timeAppear;
        int lane = note->laneIndex;
        const NoteBase* before = field->GetLastNoteActive();
        const auto isTaken = [&](const NoteBase* tile) { return tile && tile->indexColumn == lane; };
        // Keeps a tile out of the lane of the one before it, or of that one's partner in a double.
        // The lane is mirrored, 0 with 3 and 1 with 2, so with four lanes it always changes. The
        // earlier variant keeps the lanes of the chart.
        if (meetsFinger && before && (isTaken(before) || isTaken(before->dual_note_referen.Get()))) {
            lane = TILE_COLUMN - 1 - lane;
        }
        return field->CreateNewNote(note, {y, loop, static_cast<int>(index), lane});
    }
}

void ZivuzEzuvazediGamePlaySyncOp3::OnStartGame() {
    // Only listening leads to AutoPlay. A play that a developer lets run by itself is Playing and
    // keeps its points.
    gameState_ = isListenThisSong ? GameState::AutoPlay : GameState::Playing;
    if (isListenThisSong) {
        scoreDisplay->Owner().SetActive(false);
        field->Variant().meetsFinger ? ShowPhase(5) : EarlierStars::SetAutoPlayUI();
    }
    field->WaitForFirstNote();
    tilesContainer->SetActive(false);
    const GlobalService& global = GlobalService::Instance();
    const bool isLater = field->Variant().meetsFinger;
    if (global.isInTutorialNewUser) {
        AnalyticsHelper::LogNormalAnalytic("FN Song Start Tutorial", "From", isLater ? "Origin" : "Option_Smooth");
    } else {
        AnalyticsHelper::LogNormalAnalytic("FN Song Start All", "From",
                                           isLater && global.isInChartList ? "ChartList" : "Single");
    }
    AnalyticsHelper::AddFirebaseSegmentTimeStart();
}

// --- points

void ZivuzEzuvazediGamePlaySyncOp3::IncreaseAndShowScore(int mode, int score) {
    // Listening leaves the counter untouched, so it earns no points and no streak.
    if (isListenThisSong) return;
    Counter& counter = TheCounter();
    const OlderVariant& variant = field->Variant();
    // For the three kinds of tap the score passed in is replaced; only mode 0 uses it. A held tile
    // with score 2 thus adds 2, but is no hit and does not break a streak.
    switch (mode) {
        case NoteBase::kPerfect: ++counter.perfect, score = Config().SCORE_PERFECT; break;
        case NoteBase::kGood: ++counter.good, score = variant.pointsForGood; break;
        case NoteBase::kBad: ++counter.bad, score = variant.pointsForBad; break;
        default: break;
    }
    if (mode != 0) {
        ++counter.tile_hit;
        // Perfect, perfect, good, perfect counts 1, 2, 0, 1, and the best streak stays 2.
        counter.current_perfect_streak = mode == NoteBase::kPerfect ? counter.current_perfect_streak + 1 : 0;
        counter.perfect_streak = std::max(counter.perfect_streak, counter.current_perfect_streak);
    }
    counter.score += score;
    scoreDisplay->RenderNumber(counter.score);
    field->UpdateNewPointInProgressShowFriend();
    engine::Entity& shown = *scoreDisplay->Owner().Parent()->Parent();
    // Brings a punch still under way to its end first. Otherwise the next one would start from a
    // swollen scale, and quick taps would make the display grow.
    engine::TheTweens().Complete(shown);
    engine::PunchScale(shown, shown.LocalScale() * 0.15f, 0.2, 1, 0);
}

// The last count is not remembered here, so the caller has to come once for each star gained; a
// second call at kStars would report the quests again.
void ZivuzEzuvazediGamePlaySyncOp3::EffectStar() {
    const int star = NoctaviaGameplayData::Instance().Star();
    TheCounter().star = star;
    ShowRecordProgress(star);
    if (star == kStars) ReportThreeStars();
}

void ZivuzEzuvazediGamePlaySyncOp3::ShowRecordProgress(int stars) {
    if (field->Variant().meetsFinger) {
        ShowPhase(stars);
        ShowAll(starList, stars);
        // Below kStars the count is negative and no crown shows. With kStars at 3, 4 stars show
        // one crown.
        return ShowAll(crownList, stars - kStars);
    }
    earlierStars->ShowRecordProgress(stars);
    if (stars != kStars + 2) return;
    AudioEffectManager::Instance().PlayEndLess();
    endlessLabel->SetActive(true);
    Start(HideNotices());
}

void ZivuzEzuvazediGamePlaySyncOp3::ReportThreeStars() {
    AudioEffectManager::Instance().PlayEndLess();
    endLessIcon->SetActive(true);
    DailyQuestService& quests = DailyQuestService::Instance();
    // Asked again at this point, so a headset plugged in during the play still counts. Both
    // reports come before isNewCompleted is read, so that the icon can tell of a quest they have
    // just finished.
    ReportHeadset();
    quests.ReportDailyQuest({{DAILYQUEST_PARAM::HIT_PERFECT, TheCounter().perfect},
                             {DAILYQUEST_PARAM::SCORE, TheCounter().GetQuantity(Counter::KeyScore)}},
                            false);
    questFinishIcon->SetActive(quests.isNewCompleted);
    Start(HideNotices());
}
void ZivuzEzuvazediGamePlaySyncOp3::ReportHeadset() {
    // Without a headset the flag stays clear and a later call may still report. ResetGame does not
    // clear it; the controller does when the scene is enabled.
    if (isHeadsetReported || !AudioDeviceDetector::IsHeadsetConnected()) return;
    isHeadsetReported = true;
    DailyQuestService::Instance().ReportDailyQuest({{DAILYQUEST_PARAM::HEADPHONE, 1}}, false);
}
engine::Routine ZivuzEzuvazediGamePlaySyncOp3::HideNotices() {
    // A new play may end this wait, which is why ResetGame hides the same three notices itself.
    co_await engine::Seconds(3);
    for (const auto& notice : {endLessIcon, questFinishIcon, endlessLabel}) notice->SetActive(false);
}

void ZivuzEzuvazediGamePlaySyncOp3::ProcessBonusTile(const NoteBonus& tile) {
    if (tile.bonusType != BonusType::Diamond) return;
    // The amount paid and the amount logged have to stay the same.
    PlayerDataService::Instance().AddRuby(1, false);
    LogActionService::Instance().logRubyReceive(1, RubyReceiveType::From_Other);
}

// --- after a miss

void ZivuzEzuvazediGamePlaySyncOp3::ChangeStatusToGameOver() {
    field->canTouch = false;
    gameState_ = GameState::GameOver;
}
void ZivuzEzuvazediGamePlaySyncOp3::ProcessGameOverEvent() {
    gameState_ = GameState::GameOver;
    OnGameOver();
}

bool ZivuzEzuvazediGamePlaySyncOp3::CanContinue() const {
    const auto& parts = field->Variant().valueContinue;
    const auto next = static_cast<std::size_t>(numContinue);
    // With a best score of 1000 and parts 0.5 and 0.8, the first continue needs 500 points and the
    // second 800; a third is refused because the list has ended. With a best score of 0 the points
    // are no hurdle. The list is checked first, which keeps the index in range.
    return !isListenThisSong && next < parts.size() &&
           static_cast<float>(BestScore()) * parts[next] <= static_cast<float>(TheCounter().score);
}
int ZivuzEzuvazediGamePlaySyncOp3::GetPriceForContinuePlaying() const {
    return field->Variant().PriceAfter(numContinue);
}

void ZivuzEzuvazediGamePlaySyncOp3::ContinueGame(bool afterPausing) {
    // Moves on both the price and the part of the best score asked for next; a pause costs
    // neither.
    if (!afterPausing) ++numContinue;
    if (field->Variant().meetsFinger) field->ResetPosContinue();
    Start(WaitForTap());
}
engine::Routine ZivuzEzuvazediGamePlaySyncOp3::WaitForTap() {
    // Until this has passed the old state stays, so a tap made too early does not go on with the
    // song.
    co_await engine::Seconds(0.5);
    gameState_ = GameState::Continue;
    field->cacheForContinue = true;
}

// --- pauses

void ZivuzEzuvazediGamePlaySyncOp3::OnAppPaused() {
    // Only a running play is paused, so a lost one stays lost when the app goes away. The flag
    // marks this pause as the phone's own, and OnAppResumed undoes no other.
    if (gameState_ != GameState::Playing) return;
    gameState_ = GameState::Paused;
    isPausedByPhone_ = true;
}
void ZivuzEzuvazediGamePlaySyncOp3::OnAppResumed() {
    // Cleared as it is read, so one pause is answered once. The play does not run on at once but
    // waits for a tap, at no cost.
    if (std::exchange(isPausedByPhone_, false)) ContinueGame(true);
}

void ZivuzEzuvazediGamePlaySyncOp3::OnDeveloperPause(bool isPaused) {
    const bool isRunning = gameState_ == GameState::Playing || gameState_ == GameState::AutoPlay;
    // A pause needs a running play and its end needs a paused one; anything else is ignored, so
    // GameOver, for one, is not overwritten.
    if (isPaused ? !isRunning : gameState_ != GameState::Paused) return;
    // The end of the pause leads to Continue at once, without the half second of WaitForTap.
    gameState_ = isPaused ? GameState::Paused : GameState::Continue;
    if (isPaused) field->ForceStopSound();
}

}  // namespace game
