#include "game/liveops/album/ArtistCollectionManager.h"

#include "engine/draw/Sprite.h"
#include "game/assets/loading/EnhanceLoadingController.h"
#include "game/assets/smart/AssetReferenceExtensions.h"
#include "game/config/ConfigManager.h"
#include "game/config/features/EventFeatures.h"
#include "game/config/features/FeatureConfig.h"
#include "game/kit/Singleton.h"
#include "game/kit/container/Container.h"
#include "game/kit/logging/LogV2.h"
#include "game/kit/screens/Scenes.h"
#include "game/kit/signals/SignalBus.h"
#include "game/liveops/album/play/ArtistCollectionFlyEffect.h"
#include "game/liveops/album/tables/ArtistCollectionDataLoader.h"
#include "game/liveops/album/tables/ArtistStickerParser.h"
#include "game/player/GlobalService.h"
#include "game/rewards/items/GlobalItemRewardSignals.h"
#include "game/songs/SongTitle.h"
#include "game/songs/table/ConfigSongData.h"
#include "game/ui/LocalizationData.h"

namespace game {

namespace {

engine::PerRun<ArtistCollectionManager*> current;

engine::Task<engine::Ref<engine::Sprite>> GetRewardIcon(std::string itemId) {
    return AssetReferenceExtensions::SmartLoadAddressableWithThisKey<engine::Sprite>("ArtistCollection/" + itemId);
}

}  // namespace

ArtistCollectionManager* ArtistCollectionManager::Instance() { return *current; }

ArtistCollectionManager::ArtistCollectionManager(Container& resolver, SignalBus& signalBus,
                                                 ArtistCollectionTemplates& templates)
    : _resolver(resolver), _signalBus(signalBus), templates_(templates) {
    _analytic.AddParamsForStickerCollection(CollectionSongType::None);
    LogV2::Log(std::string("Init collection: ") + (templates.FloatingButton ? "True" : "False"));
    InitData();
    *current = this;
}

ArtistCollectionManager::~ArtistCollectionManager() {
    if (*current == this) *current = nullptr;
}

void ArtistCollectionManager::Dispose() {
    subscriptions_.Dispose();
    messages_.Clear();
    if (loading_) loading_->OnAllLoadingCompleted -= {this, &ArtistCollectionManager::OnTablesLoaded};
    _analytic.RemoveParamsForStickerCollection(CollectionSongType::None);
    _analytic.Dispose();
}

void ArtistCollectionManager::InitData() {
    LogV2::Log("Collection Data Manager Init");
    _model.SetSignalBus(&_signalBus);
    auto [sets, artists] = ArtistCollectionDataLoader().GetLocalData();
    ProcessLoadedData(std::move(sets).value_or(std::vector<ArtistCollectionSetConfig>()),
                      std::move(artists).value_or(Artists()));
    _model.SetInitialized(true);
    loading_ = std::make_shared<EnhanceLoadingController>();
    loading_->RegisterLoader<ArtistCollectionDataLoader>(false);
    loading_->OnAllLoadingCompleted += {this, &ArtistCollectionManager::OnTablesLoaded};
    loading_->LoadAllAsync();
}

// Tables that did not come, or make no sense, leave those of before.
void ArtistCollectionManager::OnTablesLoaded() {
    const auto& sets = ArtistCollectionDataLoader::CollectionSetConfigArray();
    const auto& artists = ArtistCollectionDataLoader::ArtistConfigArray();
    if (sets && artists) ProcessLoadedData(*sets, *artists);
}

void ArtistCollectionManager::ProcessLoadedData(std::vector<ArtistCollectionSetConfig> collectionConfigArray,
                                                Artists artistFragmentConfigArray) {
    _model.ProcessLoadedData(std::move(collectionConfigArray), std::move(artistFragmentConfigArray));
    subscriptions_.Dispose();
    messages_.Clear();
    Subscribe();
    LogV2::Log("log_config", "[CollectionDataManager] Init Complete");
}

// ---------------------------------------------------------------- signals
void ArtistCollectionManager::Subscribe() {
    const auto on = [this]<class Signal>(void (ArtistCollectionManager::*handler)(const Signal&)) {
        subscriptions_.Add(_signalBus.Subscribe<Signal>({this, handler}));
    };
    on(&ArtistCollectionManager::OnNewArtist);
    on(&ArtistCollectionManager::OnPlayedEffect);
    on(&ArtistCollectionManager::OnRewardEffect);
    on(&ArtistCollectionManager::OnReward);
    const auto then = [this]<class Signal>(void (*act)(ArtistCollectionManager&, const Signal&)) {
        subscriptions_.Add(
            _signalBus.Subscribe<Signal>({*this, [this, act](const Signal& signal) { act(*this, signal); }}));
    };
    then(+[](ArtistCollectionManager& me, const OnResetArtistFragment&) { me.SetArtistFragment(0); });
    then(+[](ArtistCollectionManager& me, const OnResetTempRewardItems&) { me._model.ResetTempRewardItems(); });
    then(+[](ArtistCollectionManager& me, const OnResetNewArtistList&) { me._model.NewArtistComplete.clear(); });
    then(+[](ArtistCollectionManager& me, const OnExchangeArtistSticker& buy) {
        me.BuySticker(buy.ArtistId, buy.Price);
    });
    messages_.Add(MessageBusType::OnSceneLoaded, {this, &ArtistCollectionManager::OnSceneLoaded});
}

void ArtistCollectionManager::OnNewArtist(const OnNewArtistComplete& signal) {
    _model.OnNewArtistComplete(signal.ArtistId);
    _analytic.LogStickerUnlock(GetArtistFragmentConfig(signal.ArtistId).ArtistName);
}

void ArtistCollectionManager::OnPlayedEffect(const OnPlayedEffectForArtistSticker& signal) {
    std::erase(_model.NewArtistComplete, signal.ArtistId);
    std::erase(RewardArtist, signal.ArtistId);
}

void ArtistCollectionManager::OnRewardEffect(const OnPlayCollectionRewardEffect& signal) {
    if (!templates_.FlyEffect) return;
    engine::Entity& effect = _resolver.Instantiate(templates_.FlyEffect->Owner());
    effect.Get<ArtistCollectionFlyEffect>()->PlayEffect(signal.TargetScreenPosition, signal.EffectSprite);
}

void ArtistCollectionManager::OnReward(const OnRewardTempArtist& signal) {
    if (std::ranges::count(RewardArtist, signal.ArtistId) == 0) RewardArtist.push_back(signal.ArtistId);
}

void ArtistCollectionManager::OnSceneLoaded(const Message& message) {
    if (message.data.Or(Scenes::IntroScene) != Scenes::ResultUI) return;
    if (ArtistFragment() > 0) _analytic.LogStickerBoxClaim(ArtistFragment());
    _model.SaveData();
}

// ---------------------------------------------------------------- answers
bool ArtistCollectionManager::IsEnable() const {
    const auto& feature = Singleton::FeatureConfig().ArtistCollection;
    return feature.IsEnabled() && GlobalService::CountSongStart() >= feature.Config().BeginSongStart;
}

void ArtistCollectionManager::SetArtistFragment(int count) {
    if (count > 0) ++artistFragmentToPlayEffect_;
    _model.SetRuntimeArtistFragment(count);
}

std::vector<CollectionBookConfig> ArtistCollectionManager::CollectionBookConfigList() const {
    return ArtistStickerParser::BookConfigList();
}

// ---------------------------------------------------------------- stars
void ArtistCollectionManager::SetStickerStar(int stars) {
    _model.SetStickerStar(stars);
    _signalBus.Fire(OnStickerStarChanged());
}

void ArtistCollectionManager::Add10StickerStar() {
    if (ArtistCollectionManager* manager = Instance()) manager->SetStickerStar(manager->StickerStar() + 10);
}

// Stars and fragments change in one frame, and reach the disk together.
void ArtistCollectionManager::BuySticker(const std::string& artistId, int price) {
    if (price < 0 || StickerStar() < price || IsArtistEnough(artistId)) {
        _signalBus.Fire(OnExchangeArtistStickerComplete{artistId, false});
        return LogV2::Log("Artist sticker: Do not enough sticker star for " + artistId);
    }
    SetStickerStar(StickerStar() - price);
    _model.AddOwnArtistFragment(artistId, GetArtistFragmentConfig(artistId).FragmentNumber);
    _signalBus.Fire(OnExchangeArtistStickerComplete{artistId, true});
}

bool ArtistCollectionManager::CheckAndExchangeDuplicate(const Artist& fragmentConfig) {
    const auto [isDuplicate, stars] = _model.ExchangeOf(fragmentConfig);
    if (stars > 0) {
        _model.PayStars(stars);
        _signalBus.Fire(OnStickerStarChanged());
    }
    return isDuplicate;
}

// ---------------------------------------------------------------- rewards
engine::Task<> ArtistCollectionManager::RewardForCompleteSet(std::string collectionSetId) {
    if (!_model.TriggerCheckAndRewardForSet(collectionSetId)) co_return;
    using Kind = GlobalItemRewardPopupType;
    std::vector<GlobalItemRewardPopupData> rows;
    for (const Item& item : _model.GetTempRewardItems()) {
        if (item.Id == ItemName::COIN) {
            const std::string name = LocalizationData::Get("item." + item.Id);
            rows.emplace_back(Kind::SimpleItem, name, "", co_await GetRewardIcon(item.Id), item.Amount(), -1);
            continue;
        }
        const auto& songs = ConfigManager::Instance().configSongData();
        const SongPtr song = songs ? songs->GetSongDataItemById(item.GetData(ItemDataKey::SONG_ID)) : nullptr;
        rows.emplace_back(Kind::Song, song ? TitleOf(*song) : item.Id, "", engine::Ref<engine::Sprite>(), item.Amount(),
                          song ? song->id : -1);
    }
    if (!rows.empty()) _signalBus.Fire(GlobalItemRewardShowManyItemSignal{std::move(rows), true});
}

}  // namespace game
