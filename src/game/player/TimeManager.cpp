/*
 * Runs a local and a UTC clock, each from a set time plus the real seconds since, and compares the
 * current days with the remembered ones in each frame to raise OnNewDay.
 */
#include "game/player/TimeManager.h"

#include "engine/files/Preferences.h"
#include "engine/time/Clock.h"
#include "game/config/app/GameConst.h"

namespace game {

void TimeManager::OnCreated() {
    SetGameTime(engine::DateTime::Now());
    SetUtcGameTime(engine::DateTime::UtcNow());
    // Needs the local clock set above. Storing the days here keeps the first frame from announcing
    // a new one.
    today_ = Today();
}

void TimeManager::OnFrame() {
    // The new pair is stored before the event is raised, so each change is announced once.
    if (const Days today = Today(); std::exchange(today_, today) != today) OnNewDay(GameTime());
}

void TimeManager::Running::Set(engine::DateTime time) {
    at = time;
    real = engine::TheClock().RealWithSleep();
}
engine::DateTime TimeManager::Running::Now() const {
    return at + engine::TimeSpan::FromSeconds(engine::TheClock().RealWithSleep() - real);
}

engine::DateTime TimeManager::GetEndOfDay() const {
    return GameTime().Date() + engine::TimeSpan{engine::TimeSpan::kDay - engine::TimeSpan::kSecond / 1000};
}

bool TimeManager::IsCheat_ForceUseSystemTime() { return engine::ThePreferences().Int(GameConst::PREF_CHEAT_TIME) == 1; }
void TimeManager::SetCheat_ForceUseSystemTime(bool on) {
    engine::ThePreferences().SetInt(GameConst::PREF_CHEAT_TIME, on);
    engine::ThePreferences().Save();
}

}  // namespace game
