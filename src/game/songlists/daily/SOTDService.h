#pragma once
#include "engine/base/DateTime.h"
#include "engine/base/events/Event.h"
#include "engine/time/CancelToken.h"
#include "engine/time/Task.h"
#include "game/kit/bus/MessageBus.h"
#include "game/kit/composition/GameFeatureInstaller.h"
#include "game/player/records/SongIds.h"
#include "game/songlists/daily/ISongOfTheDay.h"
#include "game/songs/ConfigSongDataItem.h"

namespace game {

class Container;
class ContainerBuilder;

// A song's ids as the save file writes a pair.
struct SOTDSongId {
    int Item1 = 0;
    std::optional<std::string> Item2;
    DESCRIBED(SOTDSongId, Item1, Item2)
};

struct SOTDModel {
    std::optional<SOTDSongId> SongOfTheDayID;
    bool isPlayedToday = false;
    engine::DateTime EndOfSOTD;
    int SOTDPosition = 2;  // the place of its card in the home list
    DESCRIBED(SOTDModel, SongOfTheDayID, isPlayedToday, EndOfSOTD, SOTDPosition)
};

// Draws a locked song from the front of the list and makes it free until the end of the present window: the game's day,
// or an equal part of it.
class SOTDService : public ISOTDService {
public:
    explicit SOTDService(int poolCount) : poolCount_(poolCount) {}

    // Begins when the flags and the songs are loaded and the tutorial is done.
    void Initialize() { InitializeAsync(life_.Token()); }
    bool IsInitialized() const { return isInitialized_; }
    void Dispose();

    std::optional<SongIds> GetSOTD() const override;
    bool IsSOTDExist() const override;
    bool IsSongOfTheDay(int id, std::string_view /*zrmId*/) const override;
    void SetSOTDPlayed() override;
    bool IsPlayedToday() const override { return model_ && model_->isPlayedToday; }
    engine::DateTime EndOfDay() const override { return model_ ? model_->EndOfSOTD : engine::DateTime(); }
    int SOTDPosition() const override { return model_.value_or(SOTDModel()).SOTDPosition; }

    void RefreshSOTD();  // when there is none to draw, the last one stays, but its time is over
    void SetSOTD(const SongIds& song, engine::DateTime endOfSOTD);
    SongList SOTDPool() const;
    static double GetWindowHours();
    static engine::DateTime GetEndOfCurrentResetWindow();

    engine::Event<const SOTDModel&> OnSetSOTD;  // raised when there is another song of the day, or none any more

private:
    engine::Task<> InitializeAsync(engine::CancelToken token);
    void CheckSOTDData();
    bool IsOver() const;
    void Save() const;

    const int poolCount_;
    std::optional<SOTDModel> model_;  // empty until the first draw, and while the feature is off
    MessageSubscriptions messages_;
    engine::CancelSource life_;
    bool isInitialized_ = false;
};

class SOTDServiceInstaller : public GameFeatureInstaller {
public:
    int _sotdPoolCount = 30;

    bool CanInstall() const override { return true; }
    void Install(ContainerBuilder& builder) override;
    void OnContainerBuilt(Container& container) override;
    DESCRIBED(SOTDServiceInstaller, _sotdPoolCount)
};

}  // namespace game
