#include "game/player/level/journey/UGUI_LevelJourney.h"

#include <ranges>

#include "engine/base/json/Json.h"
#include "engine/files/Preferences.h"
#include "engine/ui/widgets/Button.h"
#include "game/analytics/ScenePopupTracking.h"
#include "game/audio/AudioEffectManager.h"
#include "game/config/ConfigManager.h"
#include "game/config/features/FeatureConfig.h"
#include "game/kit/Singleton.h"
#include "game/kit/bus/MessageBus.h"
#include "game/kit/signals/SignalBus.h"
#include "game/liveops/events/QuietScreen.h"
#include "game/player/PlayerDataService.h"
#include "game/player/level/LevelTutorialSystem.h"
#include "game/player/level/PlayerLevelRewardService.h"
#include "game/player/level/PlayerLevelService.h"
#include "game/player/level/RewardItems.h"
#include "game/player/level/journey/LevelJourneyMark.h"
#include "game/rewards/RewardSongs.h"
#include "game/songlists/Catalogue.h"
#include "game/songlists/list/ScrollerController.h"
#include "game/songlists/suggestions/PlayOrder.h"
#include "game/songs/play/StartPlay.h"
#include "game/songs/unlock/SongUtilities.h"
#include "game/ui/states/VisualState.h"

namespace game {

using namespace engine;

namespace {

const PlayerLevelConfig& Config() { return Singleton::FeatureConfig().PlayerLevelConfig.Config(); }
const std::vector<PlayerLevelRewardMilestone>& Milestones() { return Config().RewardMilestones; }

// The player's song that has most to give: one never played, else that with the fewest stars. Among as many, each has
// its turn.
SongPtr SongToImprove() {
    const LastPlays plays;
    std::vector<std::pair<std::tuple<bool, int, std::int64_t>, SongPtr>> songs;
    for (const auto& record : PlayerDataService::Instance().GetPlayerData().PlayerSongs()) {
        if (SongPtr song = CatalogueSong(record->id); song && SongUtilities::IsSongUnlock(*song))
            songs.emplace_back(std::tuple(record->played, record->star, plays.Of(*song)), song);
    }
    std::ranges::stable_sort(songs, {}, [](const auto& entry) { return entry.first; });
    SongList sorted;
    for (const auto& [turn, song] : songs) sorted.push_back(song);
    return FirstInReach(sorted);
}

// The songs that earlier claims have given: their marks still show them.
int SongsGiven() {
    const auto records = PlayerDataService::Instance().GetPlayerData().PlayerSongs();
    return static_cast<int>(std::ranges::count(records, UNLOCK_METHOD::LEVEL_REWARD, &PlayerSongModel::unlockMethod));
}

}  // namespace

void UGUI_LevelJourney::Construct(Container& resolver) {
    using Self = UGUI_LevelJourney;
    resolver_ = &resolver;
    levels_ = resolver.TryResolve<IPlayerLevelService>();
    rewards_ = resolver.TryResolve<IPlayerLevelRewardService>();
    model_ = resolver.TryResolve<PlayerLevelModel>();
    auto* signals = resolver.TryResolve<SignalBus>();
    if (!signals || !levels_) return;
    subscriptions_.Dispose();
    subscriptions_.Add(signals->Subscribe<LevelRewardGrantedSignal>({this, &Self::OnLevelRewardGranted}))
        .Add(signals->Subscribe<LevelRewardCachedSignal>({this, &Self::OnLevelRewardCached}))
        .Add(signals->Subscribe<ShowJourneyInfoPanelSignal>({this, &Self::OnShowJourneyInfoPanel}));
}

void UGUI_LevelJourney::OnCreated() {
    _infoPanelCTAButton->clicked += {this, &UGUI_LevelJourney::OnInfoPanelCTAButtonClicked};
    for (const MessageBusType type : {MessageBusType::LanguageChanged, MessageBusType::PlayerDataSyncFinished})
        messages_.Add(type, {*this, [this](const Message&) {
                                 if (shown_) Refresh();
                             }});
}

void UGUI_LevelJourney::OnFirstFrame() {
    _list->ScrollRect().moved += {this, &UGUI_LevelJourney::OnScrollValueChanged};
    Refresh();
}

void UGUI_LevelJourney::OnOpen() {
    if (!rewards_ || !levels_ || !Singleton::FeatureConfig().PlayerLevelConfig.IsEnabled()) return;
    rewards_->ValidateMilestoneReward();
    if (shown_ && (*shown_ != Status() || hadSongsLeft_ != (RewardSongs::CountLeft() > 0))) Refresh();
    if (Active()) Start(OnOpenAsync());
}

Routine UGUI_LevelJourney::OnOpenAsync() {
    constexpr float kGlide = 0.5f;
    if (!shown_) co_await Until([this] { return shown_.has_value(); });
    ScrollToMarkIndex(IndexOf(CurrentMarkLevel()), kGlide);
    co_await Seconds(kGlide);  // a tutorial must not lift a mark that still moves
    // Nor may it close what came with home, when that has opened on this tab.
    co_await Until([this] { return progress_.Done() && QuietScreen::IsUncovered(); });
    if (auto* tutorials = resolver_->TryResolve<ILevelTutorialSystem>()) {
        tutorials->CheckAndPlayTutorial(LevelJourneyTutorialType::JourneyRewardOnboard, true);
    }
}

// --- the marks

int UGUI_LevelJourney::CurrentMarkLevel() const {
    const auto next = std::ranges::find_if(Milestones(), [&](auto& m) { return m.Level > levels_->GetPlayerLevel(); });
    return next == Milestones().end() ? 0 : next->Level;
}

float UGUI_LevelJourney::GetMarkProgressValue(int markLevel) const {
    const int level = levels_->GetPlayerLevel();
    if (markLevel != CurrentMarkLevel()) return level < markLevel ? 0 : 1;
    const std::uint32_t total =
        1 + levels_->GetAccumulatedExpForLevel(markLevel) - levels_->GetAccumulatedExpForLevel(level);
    return std::min(static_cast<float>(levels_->GetCurrentExp()) / static_cast<float>(std::max(total, 1u)), 1.0f);
}

JourneyMarkRewardState UGUI_LevelJourney::GetMarkState(int markLevel) const {
    using enum JourneyMarkRewardState;
    if (levels_->GetPlayerLevel() < markLevel) return Locked;
    if (model_->IsClaimed(markLevel)) return Claimed;
    if (!model_->IsCached(markLevel)) return Locked;
    if (!rewards_->CanClaim(markLevel)) return Waiting;
    const auto isThis = [markLevel](std::uint32_t level) { return std::cmp_equal(level, markLevel); };
    const auto canClaim = [this](std::uint32_t level) { return rewards_->CanClaim(static_cast<int>(level)); };
    const auto& reached = model_->GetMilestoneRewardsCached();
    const bool isLatest = std::none_of(std::ranges::find_if(reached, isThis) + 1, reached.end(), canClaim);
    return isLatest ? ReadyToClaim : Unclaimed;
}

int UGUI_LevelJourney::IndexOf(int markLevel) const {
    const auto found = std::ranges::find(Milestones(), markLevel, &PlayerLevelRewardMilestone::Level);
    return static_cast<int>(Milestones().end() - found) - 1;
}

JourneyMapUIStatus UGUI_LevelJourney::Status() const {
    const int next = CurrentMarkLevel();
    return {levels_->GetPlayerLevel(), levels_->GetAccumulatedExp(), next, next > 0 ? GetMarkProgressValue(next) : 1};
}

void UGUI_LevelJourney::Refresh() {
    if (!levels_ || !model_ || Milestones().empty()) return;
    const auto* assets = resolver_->TryResolve<JourneyRewardAssetConfig>();
    const int songsLeft = RewardSongs::CountLeft();
    int songsGiven = SongsGiven();
    CellList marks;
    for (const PlayerLevelRewardMilestone& milestone : Milestones()) {
        const bool isClaimed = model_->IsClaimed(milestone.Level);
        const auto rewards = PayableRewards(milestone.Rewards, isClaimed ? songsGiven : songsLeft);
        if (isClaimed) songsGiven = std::max(songsGiven - SongsIn(milestone.Rewards), 0);
        const PlayerLevelReward first = rewards.empty() ? PlayerLevelReward() : rewards.front();
        auto mark = std::make_shared<LevelJourneyMarkData>();
        mark->Level = milestone.Level;
        mark->TotalExpRequirement = static_cast<int>(levels_->GetAccumulatedExpForLevel(milestone.Level));
        mark->Amount = std::max(first.RewardAmount, 0);
        for (const PlayerLevelReward& more : rewards | std::views::drop(1)) {
            if (more.RewardType == LevelRewardType::Coin) mark->CoinsBesides += std::max(more.RewardAmount, 0);
        }
        mark->MarkProgress = GetMarkProgressValue(milestone.Level);
        mark->MarkIndex = static_cast<int>(marks.size());
        mark->MarkProgressValue = static_cast<int>(levels_->GetAccumulatedExp());
        mark->RewardState = GetMarkState(milestone.Level);
        if (assets) mark->Icon = assets->GetRewardItemIcon(first.RewardType);
        mark->IsLastIndex = &milestone == &Milestones().back();
        marks.push_back(std::move(mark));
    }
    std::ranges::reverse(marks);
    progress_.Kill();
    shown_ = Status();
    hadSongsLeft_ = songsLeft > 0;
    _list->SetData(std::move(marks), false);
    ScrollToMarkIndex(IndexOf(shown_->CurrentMarkLevel), 0);
    OnScrollValueChanged({});
    ProcessUIStatus();
}

void UGUI_LevelJourney::ScrollToMarkIndex(int index, float duration, Ease ease) const {
    constexpr float kBelowTop = -0.75f;  // a part of a mark's height
    _list->List().JumpTo(std::max(index, 0), {.inCell = kBelowTop, .withGap = true, .seconds = duration, .ease = ease});
}

void UGUI_LevelJourney::OnScrollValueChanged(Vec2) const {
    if (_background) _background->SetState2(std::clamp(1 - _list->ScrollRect().Part().y, 0.0f, 1.0f));
}

// --- what was gained since the last visit

void UGUI_LevelJourney::ProcessUIStatus() {
    const JourneyMapUIStatus now = Status();
    JourneyMapUIStatus before;
    if (const std::string kept = ThePreferences().Text(CachedUIStatusKey); !kept.empty()) ReadJson(before, kept);
    ThePreferences().SetText(CachedUIStatusKey, WriteJson(now));
    ThePreferences().Save();

    const int top = Milestones().back().Level;
    const bool wasComplete = now.CurrentMarkLevel == 0 && before.PlayerLevel >= top;
    if (before.CurrentMarkLevel > top || wasComplete || before == now) return;
    const int nearest = IndexOf(now.CurrentMarkLevel);
    const int old = IndexOf(before.CurrentMarkLevel == 0 ? Milestones().front().Level : before.CurrentMarkLevel);
    if (old >= 0 && old >= nearest) PlayMarkProgressAnimation(old, nearest, before.EXPProgress, now.EXPProgress);
}

// The marks from `old` up to `nearest` fill one after the other, the last only to `progress`. Without a next milestone
// `nearest` is -1. Those out of sight are left out.
void UGUI_LevelJourney::PlayMarkProgressAnimation(int old, int nearest, float oldProgress, float progress) {
    const int count = old - std::max(nearest, 0) + 1;
    const float speed =
        count < 2 ? 1 : std::min(1 + _progressSpeedIncreasePerMark * static_cast<float>(count), _progressSpeedCap);
    Sequence marks;
    marks.Wait(_delayPlayProgressAnimation);
    for (int index = old; index >= std::max(nearest, 0); --index) {
        LevelJourneyMark* mark = MarkAt(index);
        if (!mark) continue;
        const float from = index == old ? oldProgress : 0;
        mark->SetProgress(from);
        mark->SetVisualState(JourneyMarkRewardState::Locked);
        marks.Append(mark->GetProgressAnimation(from, index == nearest ? progress : 1, speed));
    }
    progress_ = marks.SetTarget(*this);
}

LevelJourneyMark* UGUI_LevelJourney::MarkAt(int index) const {
    return dynamic_cast<LevelJourneyMark*>(_list->CellAt(index));
}

// --- claims

void UGUI_LevelJourney::OnLevelRewardGranted(const LevelRewardGrantedSignal& signal) {
    Refresh();
    if (auto* popup = resolver_->TryResolve<ILevelRewardPopupAdapter>()) popup->ShowRewardPopup(signal.RewardItems);
}

void UGUI_LevelJourney::OnLevelRewardCached(const LevelRewardCachedSignal&) {
    if (shown_) Refresh();
}

void UGUI_LevelJourney::OnInfoPanelCTAButtonClicked() const {
    if (!Config().ForceSongPlayOnCTA) {
        ScenePopupTracking::StoreCurrentScene("HOME");
        MessageBus::Announce({MessageBusType::SetSceneType, MergeSceneType::HOME});
        AudioEffectManager::Instance().PlayTabChange();
        return _infoPanel->SetActive(false);
    }
    const auto before = [] { ConfigManager::Instance().SetCurrentSceneType(MergeSceneType::HOME); };
    if (const SongPtr song = SongToImprove())
        StartPlay(song, {.from = AnalyticLocation, .transition = PlayTransition::Cover, .before = before});
}

}  // namespace game
