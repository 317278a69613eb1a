#include "game/songlists/daily/SOTDService.h"

#include "engine/base/math/Random.h"
#include "engine/base/text/Format.h"
#include "game/assets/files/GenericSaveLoad.h"
#include "game/config/features/FeatureConfig.h"
#include "game/config/features/SongFeatures.h"
#include "game/kit/Singleton.h"
#include "game/kit/container/Container.h"
#include "game/kit/container/ContainerBuilder.h"
#include "game/kit/flags/FeatureRemoteConfig.h"
#include "game/kit/logging/LogV2.h"
#include "game/player/GlobalService.h"
#include "game/player/PlayerDataService.h"
#include "game/player/TimeManager.h"
#include "game/songlists/Catalogue.h"

namespace game {

using namespace engine;

namespace {

constexpr const char* kModelFile = "SOTDService";
constexpr std::string_view kTag = "sotd";

DateTime Now() { return TimeManager::Instance().GameTime(); }

bool CanDraw() {
    return !CatalogueSongs().empty() && PlayerDataService::IsInstanceValid() &&
           (PlayerDataService::Instance().IsTutorialDone() || GlobalService::Instance().cacheIsTutorialDone);
}

}  // namespace

void SOTDServiceInstaller::Install(ContainerBuilder& builder) {
    GameFeatureInstaller::Install(builder);
    const auto make = [count = _sotdPoolCount](Container&) { return std::make_shared<SOTDService>(count); };
    builder.Register<SOTDService>(Lifetime::Singleton, make).AsSelf().As<ISOTDService>();
}

void SOTDServiceInstaller::OnContainerBuilt(Container& container) { container.Resolve<SOTDService>().Initialize(); }

// Watching the game clock, not counting frames, gives exactly one draw a window: also at midnight and after a pause.
Task<> SOTDService::InitializeAsync(CancelToken) {
    co_await Until([] { return FeatureRemoteConfig::IsCompleted() || !CatalogueSongs().empty(); });
    isInitialized_ = !Singleton::FeatureConfig().SongOfTheDayConfig.IsEnabled();
    if (isInitialized_) co_return;
    co_await Until(CanDraw);

    const auto saved = GenericSaveLoad::LoadSavedObject<SOTDModel>(kModelFile);
    model_ = saved ? *saved : SOTDModel{.SongOfTheDayID = {}, .EndOfSOTD = TimeManager::Instance().GetEndOfDay()};
    messages_.Add(MessageBusType::SongListChanged, [this](const Message&) { CheckSOTDData(); });
    for (;;) {
        const DateTime window = GetEndOfCurrentResetWindow();
        CheckSOTDData();
        isInitialized_ = true;
        co_await Until([window] { return GetEndOfCurrentResetWindow() != window; });
    }
}

void SOTDService::Dispose() {
    life_.Cancel();
    messages_.Clear();
    model_.reset();  // every change was saved when it was made
}

double SOTDService::GetWindowHours() {
    return 24.0 / std::max(1, Singleton::FeatureConfig().SongOfTheDayConfig.Config().TimesPerDay);
}

DateTime SOTDService::GetEndOfCurrentResetWindow() {
    const double hours = GetWindowHours();
    if (hours >= 24) return TimeManager::Instance().GetEndOfDay();
    const DateTime now = Now();
    return now.Date() + TimeSpan::FromHours(hours * (std::floor(now.Time().TotalHours() / hours) + 1));
}

bool SOTDService::IsOver() const { return EndOfDay() <= Now() && EndOfDay() != GetEndOfCurrentResetWindow(); }

void SOTDService::CheckSOTDData() {
    if (!IsSOTDExist()) return RefreshSOTD();
    // The clock was set back, or windows have become shorter.
    if (EndOfDay() - Now() <= TimeSpan::FromHours(GetWindowHours())) return;
    model_->EndOfSOTD = GetEndOfCurrentResetWindow().As(DateKind::None);
    Save();
}

// The song of last night is not drawn again at once. When it is the last one, there is none tonight: gifts leave out
// the song of the day, and could never give it.
SongList SOTDService::SOTDPool() const {
    SongList pool = LockedSongs();
    if (model_ && model_->SongOfTheDayID)
        std::erase_if(pool, [last = model_->SongOfTheDayID->Item1](const SongPtr& song) { return song->id == last; });
    if (std::ssize(pool) > poolCount_) pool.resize(static_cast<std::size_t>(poolCount_));
    return pool;
}

void SOTDService::RefreshSOTD() {
    const SongList pool = SOTDPool();
    if (pool.empty()) {
        LogV2::LogWarning(kTag, "SOTD pool is empty, cannot select a random song.");
        if (model_) OnSetSOTD(*model_);  // lists remove its card
        return;
    }
    const SongPtr& song = TheRandom().Pick(pool);
    SetSOTD({song->id, song->zrmID}, GetEndOfCurrentResetWindow());
}

void SOTDService::SetSOTD(const SongIds& song, DateTime endOfSOTD) {
    if (!model_) model_.emplace();
    LogV2::Log(kTag, Format("SOTD Data Set:  {0} EndOfSOTD: {1}", song.first, endOfSOTD.ToText("s")));
    model_->SongOfTheDayID = {song.first, song.second};
    model_->EndOfSOTD = endOfSOTD.As(DateKind::None);
    model_->isPlayedToday = false;
    Save();
    OnSetSOTD(*model_);
}

std::optional<SongIds> SOTDService::GetSOTD() const {
    if (!model_ || !model_->SongOfTheDayID || IsOver()) return {};
    return SongIds{model_->SongOfTheDayID->Item1, model_->SongOfTheDayID->Item2.value_or("")};
}

bool SOTDService::IsSOTDExist() const {
    const std::optional<SongIds> today = GetSOTD();
    return today && IsListed(today->first);
}

bool SOTDService::IsSongOfTheDay(int id, std::string_view) const {
    const std::optional<SongIds> today = GetSOTD();
    return today && today->first == id;
}

void SOTDService::SetSOTDPlayed() {
    if (!model_) return;
    model_->isPlayedToday = true;
    Save();
}

void SOTDService::Save() const { GenericSaveLoad::SaveObjectToFile(*model_, kModelFile); }

}  // namespace game
