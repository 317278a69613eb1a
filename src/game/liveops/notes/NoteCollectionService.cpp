#include "game/liveops/notes/NoteCollectionService.h"

#include "engine/base/Log.h"
#include "engine/base/math/Numbers.h"
#include "engine/base/text/Text.h"
#include "engine/motion/Sequence.h"
#include "engine/scene/Template.h"
#include "engine/time/UntilSteady.h"
#include "engine/ui/Image.h"
#include "game/ads/progress/AdSongProgress.h"
#include "game/app/SceneManager.h"
#include "game/app/stack/SSSceneManager.h"
#include "game/config/ConfigManager.h"
#include "game/config/features/FeatureConfig.h"
#include "game/config/features/ThemeId.h"
#include "game/gameplay/judging/HitPrecision.h"
#include "game/gameplay/judging/NoteHitPrecisionLogic.h"
#include "game/gameplay/judging/pieces/NoteCollectionInfoController.h"
#include "game/gameplay/tiles/TileBase.h"
#include "game/home/MergeSceneUI_3.h"
#include "game/kit/Singleton.h"
#include "game/kit/composition/GameService.h"
#include "game/kit/flags/FeatureRemoteConfig.h"
#include "game/kit/logging/LogV2.h"
#include "game/kit/services/RuvGDKServiceLoader.h"
#include "game/kit/signals/SignalBus.h"
#include "game/kit/utilities/Guid.h"
#include "game/legacy/play/OlderPlayController.h"
#include "game/liveops/content/ThemeItemHelper.h"
#include "game/liveops/events/QuietScreen.h"
#include "game/liveops/notes/NoteCollectionTopUI.h"
#include "game/player/GlobalService.h"
#include "game/player/PlayerDataService.h"
#include "game/player/currency/CoinsForSongs.h"
#include "game/result/AfterPlay.h"
#include "game/result/ResultSceneController.h"
#include "game/result/card/HomeUISongResultCardView.h"
#include "game/result/card/NewResultScreenController.h"
#include "game/result/card/SongAccuracyTextUI.h"
#include "game/result/card/SongPointController.h"
#include "game/rewards/items/ItemManager.h"
#include "game/session/GamePlaySceneController.h"
#include "game/songs/table/ConfigSongData.h"
#include "game/songs/unlock/SongUnlockRule.h"
#include "game/songs/unlock/SongUtilities.h"
#include "game/themes/shop/ThemeShop.h"
#include "game/ui/LocalizationData.h"
#include "game/ui/views/SV_Root.h"

namespace game {

using LocalizationData::Get;

namespace {

// Null also when the player has gone on to the small games, which have no scene stack.
template <class T>
T* LoadedScreen(const char* name) {
    SSSceneManager* stack = SSSceneManager::Instance();
    return stack ? stack->GetLoadedSceneController<T>(name) : nullptr;
}

}  // namespace

void NoteCollectionServiceSO::Initialize() {
    engine::Log("Initializing NoteCollectionServiceSO");
    service_ = std::make_shared<NoteCollectionService>(_assetConfigs);
    service_->Initialize();
}

static NoteCollectionService* FindOffOrOn() {
    const RuvGDKServiceLoader* loader = RuvGDKServiceLoader::Instance();
    return loader ? loader->GetService<NoteCollectionService>() : nullptr;
}

NoteCollectionService* NoteCollectionService::Find() {
    NoteCollectionService* service = FindOffOrOn();
    return service && service->IsInitialized() ? service : nullptr;
}

void NoteCollectionService::ReloadSave() {
    NoteCollectionService* service = FindOffOrOn();
    if (!service || service->_model.MileStoneDataBuffer().empty()) return;  // its start will read it
    service->_model.Load(Config());
    service->UpdatePreviousProgressCount();
}

const NoteCollectionConfig& NoteCollectionService::Config() {
    return Singleton::FeatureConfig().NoteCollection.Config();
}

// ---------------------------------------------------------------- the start
engine::Task<> NoteCollectionService::Start(engine::CancelToken) {
    co_await engine::Until(&FeatureRemoteConfig::IsCompleted);
    co_await engine::Until([] { return GlobalService::IsInstanceValid() && PlayerDataService::IsInstanceValid(); });
    if (!Singleton::FeatureConfig().NoteCollection.IsEnabled()) co_return;
    try {
        _model.Load(Config());
    } catch (const std::exception& error) {
        LogV2::LogWarning("[NoteCollection] " + std::string(error.what()));
        co_return;
    }
    UpdatePreviousProgressCount();
    co_await engine::Until([] { return PlayerDataService::Instance().IsTutorialDone(); });

    analytic_.emplace();
    messages_.Add(MessageBusType::GameplaySetupCompleted, {this, &NoteCollectionService::OnGameplaySetupCompleted});
    messages_.Add(MessageBusType::OnChangeScene, {this, &NoteCollectionService::OnChangeScene});
    messages_.Add(MessageBusType::OnSceneLoaded, {this, &NoteCollectionService::OnSceneLoaded});
    isInitialized_ = true;
    PlayerDataModel& player = PlayerDataService::Instance().GetPlayerData();
    UpdatePropertiesFSAds(player.IsNoInterAdsActive() ? player.GetTimeNoFs() : 0);
}

void NoteCollectionService::Dispose() {
    life_.Cancel();
    messages_.Clear();
    _expiryTween.Kill();
    _assetConfigs.ReleaseAll();
    isInitialized_ = false;
}

// ---------------------------------------------------------------- counting a play
// A play that begins anew in its place is another one: what was hit before, and not kept with a won round, does not
// count.
void NoteCollectionService::OnGameplaySetupCompleted(const Message&) {
    const engine::Delegate<void(const OnTileHit_PointerDownArgs&)> hit(this, &NoteCollectionService::OnTileHit);
    NoteHitPrecisionLogic::OnTileHit_PointerDown() -= hit;
    NoteHitPrecisionLogic::OnTileHit_PointerDown() += hit;
    _gameplaySession = {NewGuid(), 0};
    notesKept_ = 0;
    OnNoteCountChanged(0);
    if (!overlay_) ShowInPlay(life_.Token());
}

void NoteCollectionService::OnTileHit(const OnTileHit_PointerDownArgs& hit) {
    if (hit.IsHoldTick || !_gameplaySession) return;
    if (Config().SpecialNotes && !(hit.Tile && hit.Tile->noteData && hit.Tile->noteData->canCollect)) return;
    OnNoteCountChanged(++_gameplaySession->NoteCount);
}

void NoteCollectionService::OnChangeScene(const Message& message) {
    const Scenes left = SceneManager::Instance().BeforeScene;
    if (left == Scenes::ResultUI) _assetConfigs.ReleaseResultSceneAssets();
    if (left == Scenes::MergeSceneUI_3) _assetConfigs.ReleaseHomeSceneAssets();
    if (left != Scenes::GamePlay || message.data.Or(Scenes::GamePlay) == Scenes::GamePlay) return;
    isCardAwaited_ = HasResultForHome();
    NoteHitPrecisionLogic::OnTileHit_PointerDown() -= {this, &NoteCollectionService::OnTileHit};
    if (overlay_) engine::Destroy(*overlay_);
    _assetConfigs.ReleaseGameplayAssets();
    KeepNotes();
}

void NoteCollectionService::KeepNotes() {
    const int more = GetGameplaySessionNoteCount() - notesKept_;
    if (more <= 0) return;
    notesKept_ += more;
    _model.Data.NoteCount = engine::SaturatingAdd(_model.Data.NoteCount, more);
    _model.Save();
}

// ---------------------------------------------------------------- its views
void NoteCollectionService::OnSceneLoaded(const Message& message) {
    engine::Log("NoteCollectionService: OnSceneLoaded called");
    const Scenes scene = message.data.Or(Scenes::IntroScene);
    if (scene == Scenes::MergeSceneUI_3) ShowOnHome(life_.Token());
    if (scene == Scenes::ResultUI) ShowOnResult(life_.Token());
}

engine::Task<> NoteCollectionService::ShowInPlay(engine::CancelToken) {
    const engine::Ref<GamePlaySceneController> play = engine::TheWorld().FindAny<GamePlaySceneController>();
    const auto view = co_await _assetConfigs.Load(_assetConfigs._noteCollectionGameplayUI);
    if (play && view && !overlay_) overlay_ = engine::Copy(*view, &play->Owner().Root());
}

engine::Task<> NoteCollectionService::ShowOnHome(engine::CancelToken) {
    const engine::Ref<MergeSceneUI_3> home = LoadedScreen<MergeSceneUI_3>("MergeSceneUI_3");
    if (!home || !home->TopUIRoot()) co_return;
    const bool playsEffect = std::exchange(isCardAwaited_, false) && GetGameplaySessionNoteCount() > 0;
    if (!playsEffect) {  // the player left before the notes had flown
        UpdatePreviousProgressCount();
        PayWhatWaits(life_.Token());
    }
    const auto view = co_await _assetConfigs.Load(_assetConfigs._noteCollectionTopUI);
    if (!home || !view) co_return;
    const engine::Ref<NoteCollectionTopUI> top =
        engine::Copy(*view, &home->TopUIRoot()->Owner()).Get<NoteCollectionTopUI>();
    if (!playsEffect) co_return;

    engine::Ref<HomeUISongResultCardView> card;
    co_await engine::Until([&] {
        card = home ? home->RootContent()->Owner().GetBelow<HomeUISongResultCardView>() : nullptr;
        return !home || card;
    });
    if (!home) co_return;
    const engine::Ref<engine::RectBox> start = co_await ShowCount(card->Owner().Find("Notes"));
    if (top) top->PlayEffect({start, GetGameplaySessionNoteCount()});
}

engine::Task<> NoteCollectionService::ShowOnResult(engine::CancelToken) {
    const engine::Ref<ResultSceneController> result = LoadedScreen<ResultSceneController>("ResultUI");
    if (!result || !GlobalService::Instance().cacheIsTutorialDone || !result->TopContentRoot) co_return;
    const SongPtr song = GlobalService::Instance().CurrentSongPlay();
    if (song && OlderPlayController::IsFor(*song)) _gameplaySession = {NewGuid(), 0};  // the older play has none
    const auto score = co_await _assetConfigs.Load(_assetConfigs._noteCollectionResultScoreUI);
    if (!result) co_return;
    // Only the card that counts the judgements has a place for it.
    const auto& points = result->_resultSongCardController->_songPointController;
    if (SongAccuracyTextUI* rows = score && points ? points->GetAccuracyTextContainer() : nullptr) {
        points->SetActivePointType(SongAccuracyTextUI::PointType::Bad, false);
        engine::Copy(*score, &rows->Owner());
    }

    if (GetGameplaySessionNoteCount() <= 0) UpdatePreviousProgressCount();  // nothing will fly
    const auto view = co_await _assetConfigs.Load(_assetConfigs._noteCollectionTopUI);
    if (!result || !view) co_return;
    const engine::Ref<NoteCollectionTopUI> top =
        engine::Copy(*view, result->TopContentRoot.Get()).Get<NoteCollectionTopUI>();
    if (GetGameplaySessionNoteCount() <= 0) co_return;
    const engine::Ref<engine::RectBox> start = co_await ShowCount(result->SongResultCardContentRoot.Get());
    if (top) top->PlayEffect({start, GetGameplaySessionNoteCount()});
}

// On a result card: the notes of this play, from where they will fly.
engine::Task<engine::Ref<engine::RectBox>> NoteCollectionService::ShowCount(engine::Ref<engine::Entity> place) {
    const auto view = co_await _assetConfigs.Load(_assetConfigs._noteCollectionResultInfoUI);
    if (!place || !view) co_return nullptr;
    engine::Entity& count = engine::Copy(*view, place.Get());
    count.Get<NoteCollectionInfoController>()->SetData(GetGameplaySessionNoteCount(), false);
    co_return engine::RectBox::Of(count);
}

// ---------------------------------------------------------------- rewards
// Without its button a full jar pays when the notes have flown. Whoever left before that is paid on home.
engine::Task<> NoteCollectionService::PayWhatWaits(engine::CancelToken) {
    constexpr double kCalm = 1;  // seconds
    if (Config().ClaimButton || GetCurrentProgressCount() < GetCurrentMileStone().NoteCount) co_return;
    const auto isGone = [] { return SceneManager::CurrentScene() != Scenes::MergeSceneUI_3; };
    co_await engine::UntilSteady(kCalm, [&] { return isGone() || QuietScreen::IsHome(); });
    if (!isGone()) ProcessMileStone();
}

// Who goes on to the next song before the popup is there sees it after that.
static engine::Task<> TellOfPrize(RewardPopupModel popup, engine::CancelToken) {
    constexpr double kCalm = 1;  // seconds
    while (co_await SV_Root::Instance().LoadPopup(PopupID::SingleRewardPopup, popup, true, 1) == PopupAnswer::Refused)
        co_await engine::UntilSteady(kCalm, &QuietScreen::IsQuiet);
}

// All of it reaches the disk with this frame: what is paid, and that it was.
void NoteCollectionService::ProcessMileStone(engine::Delegate<void(bool)> continueCallBack) {
    const std::vector<NoteCollectionModel::Rung> granted = _model.Take(Config().ClaimButton);
    if (granted.empty()) return;

    RewardPopupModel popup;
    popup.ResultAction = std::move(continueCallBack);
    popup.CloseAction = {*this, [this] { Analytic().LogClosePopupReward(); }};
    popup.ClaimAction = {*this, [this] { Analytic().LogClaimReward(); }};
    for (const auto& rung : granted) popup.Rewards.push(Grant(rung->MileStone.RewardData));
    _model.Save();
    PlayerDataService::Instance().ForceSave(true);

    if (!Config().ClaimButton) Analytic().LogAutoShowClaimPopup();
    TellOfPrize(std::move(popup), life_.Token());
    Analytic().LogMileStoneCompleted(_model.GetTotalMilestoneCompleted());
    OnReward();
}

static std::string TypeOf(const NoteColelctionReward& reward) { return engine::ToLower(engine::Trim(reward.Type)); }

std::string NoteCollectionService::KindOf(const NoteColelctionReward& reward) {
    const std::string type = TypeOf(reward);
    const bool isNoneLeft = (type == RewardType::SONG && !GetSongReward(reward.Id)) ||
                            (type == RewardType::THEME && GetThemeReward(reward.Id).empty());
    return isNoneLeft && CoinsForSongs::Worth(1) > 0 ? RewardType::COINS : type;
}

RewardModel NoteCollectionService::Grant(const NoteColelctionReward& reward) {
    if (reward.Type.empty()) return {"Unknown Reward", "Invalid reward type"};
    const std::string type = KindOf(reward);
    if (type == RewardType::COINS)
        return GrantCoins(TypeOf(reward) == RewardType::THEME ? "notes.all_themes" : "notes.all_songs");
    RewardModel entry;
    if (type == RewardType::SONG) entry = GrantSong(reward.Id);
    else if (type == RewardType::THEME) entry = GrantTheme(reward.Id);
    else if (type == RewardType::FREE_FS) entry = GrantQuietTime(reward.Duration);
    entry.SubText = Get("notes.more");
    return entry;
}

RewardModel NoteCollectionService::GrantSong(const std::string& id) const {
    const SongPtr song = GetSongReward(id);
    if (!song) return {Get("notes.all_songs")};
    MessageBus::Announce({MessageBusType::UnlockNewSong, {}});
    PlayerDataService::Instance().GetPlayerData().SetSongData(*song, false, UNLOCK_METHOD::NOTE_COLLECTION_REWARD);
    PlayerDataService::Instance().ForceSave(true);
    Analytic().LogReward(RewardType::SONG, std::to_string(song->id), "");
    RewardModel entry = RewardModel::OfSong(song);
    return {.Title = entry.Title, .GetCoverImageAction = entry.GetCoverImageAction};
}

RewardModel NoteCollectionService::GrantCoins(const char* reason) const {
    const int coins = CoinsForSongs::Worth(1);
    if (auto* signals = FindGameService<SignalBus>()) CoinsForSongs::Pay(coins, "note_collection", *signals);
    Analytic().LogReward(RewardType::COINS, "", "");
    const auto showIcon = [](engine::Image& target) { target.sprite = ItemManager::GetItemIcon("Coin"); };
    return {LocalizationData::Fill("notes.coins", {{"{0}", coins}}), Get(reason), "", nullptr, showIcon};
}

RewardModel NoteCollectionService::GrantTheme(const std::string& id) const {
    const std::string theme = GetThemeReward(id);
    if (theme.empty()) return {Get("notes.all_themes")};
    ThemeShop::SaveThemeLocally(theme);
    Analytic().LogReward(RewardType::THEME, "", theme);
    const auto showIcon = [theme](engine::Image& target) {
        ThemeItemHelper::LoadCoverManual(theme, [image = engine::Ref(target)](ThemeItemHelper::Icon icon) {
            if (image) image->sprite = icon;
        });
    };
    const std::string key = "themes.name." + theme;
    const std::string title = LocalizationData::Has(key) ? LocalizationData::Fill("notes.theme", {{"{0}", Get(key)}})
                                                         : Get("themes.gift");  // one that came with the configuration
    return {.Title = title, .GetCoverImageAction = showIcon};
}

RewardModel NoteCollectionService::GrantQuietTime(int minutes) {
    constexpr int kMost = 365 * 24 * 60;  // dates end some day
    const int granted = std::clamp(minutes, 0, kMost);
    PlayerDataModel& player = PlayerDataService::Instance().GetPlayerData();
    if (granted > 0) player.ActivateNoInterAds(granted);
    PlayerDataService::Instance().ForceSave(true);
    UpdatePropertiesFSAds(player.GetTimeNoFs());
    Analytic().LogReward(RewardType::FREE_FS, "", "");
    const auto showIcon = [icons = _assetConfigs._rewardIconConfig](engine::Image& target) {
        if (icons) ShowRewardIcon(icons, target);
    };
    return {.Title = LocalizationData::Fill("notes.no_ads", {{"{0}", granted}}), .GetCoverImageAction = showIcon};
}

engine::Task<> NoteCollectionService::ShowRewardIcon(engine::Ref<NoteCollectionRewardIconConfig> icons,
                                                     engine::Ref<engine::Image> target) {
    const auto icon = co_await icons->GetRewardIcon(RewardIconType::FREE_FS);
    if (target && icon) target->sprite = icon;
}

// The first song is left to the chest, as long as that gives songs today.
SongPtr NoteCollectionService::GetSongReward(const std::string& id) {
    constexpr int kSongsOfChest = 7;
    const auto songs = ConfigManager::Instance().configSongData();
    if (!songs) return nullptr;
    const SongPtr wanted = id.empty() ? nullptr : songs->GetSongDataItemById(id);
    if (wanted && wanted->levelUnlock < 0 && SongUtilities::CanBeGiven(*wanted)) return wanted;
    SongList locked = songs->GetAllSong();
    std::erase_if(locked, [](const SongPtr& song) {
        return !song || song->levelUnlock != static_cast<int>(UnlockKind::Video) || !SongUtilities::CanBeGiven(*song);
    });
    if (locked.empty()) return nullptr;
    const bool leavesFirst = locked.size() > 1 && AdSongProgress::Data().CurrentDailyClaim <= kSongsOfChest;
    return locked[leavesFirst ? 1 : 0];
}

std::string NoteCollectionService::GetThemeReward(const std::string& id) {
    const std::vector<std::string> locked = ThemeShop::ThemesToWin();
    if (ContainsTheme(locked, id)) return NormalThemeId(id);
    return locked.empty() ? "" : locked.front();
}

void NoteCollectionService::UpdatePropertiesFSAds(float seconds) {
    _expiryTween.Kill();
    Analytic().UpdateUserPropertiesFSAds(seconds > 0);
    if (seconds <= 0) return;
    _expiryTween = engine::After(seconds, {*this, [this] { Analytic().UpdateUserPropertiesFSAds(false); }});
    _expiryTween.SetUnscaled();
}

}  // namespace game
