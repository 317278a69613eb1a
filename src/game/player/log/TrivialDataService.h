#pragma once
#include "engine/base/OrderedMap.h"
#include "game/kit/singletons/SingletonOf.h"

namespace game {

// Counters that it would be no harm to lose.
struct TrivialDataModel {
    engine::OrderedMap<std::string, int> EventSampling;  // how often each event has come
    DESCRIBED(TrivialDataModel, (EventSampling, "_eventSampling"))
};

// Unused in the game.
class TrivialDataService : public SingletonOf<TrivialDataService> {
public:
    TrivialDataModel& Data();
    void ShouldSave() { needSave_ = true; }
    void Save();  // writes the file if ShouldSave was called

private:
    std::shared_ptr<TrivialDataModel> data_;
    bool needSave_ = false;
};

}  // namespace game
