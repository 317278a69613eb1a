#pragma once
#include "engine/base/DateTime.h"
#include "engine/base/events/Event.h"
#include "engine/time/CancelToken.h"
#include "engine/time/Task.h"
#include "game/kit/composition/GameFeatureInstaller.h"
#include "game/kit/container/ContainerBuilder.h"
#include "game/kit/signals/Listening.h"
#include "game/player/records/SongIds.h"
#include "game/songlists/daily/ISongOfTheDay.h"
#include "game/songlists/list/CellData.h"

namespace game {

class IUIProgress;
struct Message;

struct DailySongChoiceModel {
    std::optional<int> SelectedSongID;
    std::string SelectedSongZrmID;
    engine::DateTime EndOfDay;          // the end of the day for which the choice and the offer hold
    std::vector<int> SuggestedSongIDs;  // the songs from which the player may choose today
    int BannerPosition = 2;
    int SkipCount = 0;
    std::vector<int> ShownSongHistory;  // all songs that were ever offered, the oldest first
    bool isPlayedToday = false;
    DESCRIBED(DailySongChoiceModel, SelectedSongID, SelectedSongZrmID, EndOfDay, SuggestedSongIDs, BannerPosition,
              SkipCount, ShownSongHistory, isPlayedToday)
};

// The analytics events of the popup. `isAuto` is true when it opened by itself, not from the banner.
struct DailySongChoiceAnalytic {
    static void InitAnalytic();
    static void LogPopupShow(int songCount, bool isAuto);
    static void LogPopupClose(bool isAuto);
    static void LogSongSelected(int songId, const std::string& songName, bool isAuto);
};

// Offers a few locked songs once a day. The one that the player starts is the song of the day.
class DailySongChoiceService : public IDailySongChoiceService, public IStartable, protected Listening {
public:
    static constexpr std::size_t SUGGESTED_COUNT = 3;

    void Start() override;
    void Dispose();
    bool IsInitialized() const { return isInitialized_; }

    static bool IsAwaited();  // the player is to choose the song of the day, and has not yet
    void Offer();             // opens the popup in which it is chosen
    bool HasSelectedSongToday() const;
    std::optional<SongIds> GetSOTD() const override;
    bool IsSongOfTheDay(int id, std::string_view /*zrmId*/) const override;
    void SetSOTDPlayed() override;
    bool IsPlayedToday() const override { return model_.isPlayedToday; }
    engine::DateTime EndOfDay() const override { return model_.EndOfDay; }
    int SOTDPosition() const override { return model_.BannerPosition; }

    CellList GetSuggestedSongs();  // free copies of the offered songs; draws or repairs the offer first
    void RefreshSuggestedSongs(const std::vector<int>& includeId = {}, const std::vector<int>& exception = {});
    void SelectSong(int songId);
    void SkipSong();
    const DailySongChoiceModel& Model() const { return model_; }

    static bool& HasShownSotdPopup();  // in this run; a visit to the small games does not end that
    engine::Event<int, const std::string&> OnSongSelected;
    engine::Event<> OnSongSkipped;
    engine::Event<const std::vector<int>&> OnSuggestedSongsRefreshed;

private:
    engine::Task<> StartAsync(engine::CancelToken token);
    engine::Task<> ShowSOTDPopupAsync(engine::CancelToken token);
    engine::Task<bool> OfferAfterSong();
    static bool IsPopupDue();
    void OnSceneLoaded(const Message& message);
    void OnNewDay(engine::DateTime);
    void ResetChoiceInternal();
    bool IsExpired() const;
    void Save() const;

    DailySongChoiceModel model_;
    engine::CancelSource life_;
    std::shared_ptr<IUIProgress> afterSong_;
    bool isInitialized_ = false;
};

struct DailySongChoiceContext {
    DailySongChoiceService* Service = nullptr;
    bool IsAutoShow = false;
};

class DailySongInstaller : public GameFeatureInstaller {
public:
    bool CanInstall() const override { return true; }
    void Install(ContainerBuilder& builder) override;
    DESCRIBED(DailySongInstaller)
};

}  // namespace game
