#pragma once
#include "engine/base/DateTime.h"
#include "engine/base/events/Event.h"
#include "game/kit/singletons/SceneSingleton.h"

namespace game {

// The time of the day in the game: the device's when it was first asked for, carried on by real time and through
// the device's sleep, so that turning the clock meanwhile gains nothing.
class TimeManager : public SingletonMonoDontDestroy<TimeManager> {
public:
    engine::DateTime GameTime() const { return local_.Now(); }
    engine::DateTime UtcGameTime() const { return utc_.Now(); }
    void SetGameTime(engine::DateTime time) { local_.Set(time); }
    void SetUtcGameTime(engine::DateTime time) { utc_.Set(time); }
    engine::DateTime GetEndOfDay() const;  // the last millisecond of today

    static bool IsCheat_ForceUseSystemTime();
    static void SetCheat_ForceUseSystemTime(bool on);

    // Raised when a day ends, by this clock or by the phone's calendar. Whoever shows what belongs to a day renews it
    // then, also on an open screen.
    engine::Event<engine::DateTime> OnNewDay;

    DESCRIBED(TimeManager)

private:
    void OnCreated() override;
    void OnFrame() override;

    using Days = std::pair<engine::DateTime, engine::DateTime>;
    Days Today() const { return {GameTime().Date(), engine::DateTime::Now().Date()}; }

    struct Running {
        void Set(engine::DateTime time);
        engine::DateTime Now() const;
        engine::DateTime at;
        double real = 0;  // seconds of real time at that moment
    };
    Running local_, utc_;
    Days today_;
};

}  // namespace game
