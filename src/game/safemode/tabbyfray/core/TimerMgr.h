#pragma once
#include "game/safemode/tabbyfray/assets/PoolMgr.h"

namespace game::tabbyfray {

// A countdown in whole milliseconds, with a call every so often if it has one.
struct TimerItem : IPoolObject {
    using CallBack = engine::Delegate<void()>;
    int keyID = 0;
    int allTime = 0, maxAllTime = 0;
    int intervalTime = 0, maxIntervalTime = 0;
    CallBack overCallBack, callBack;
    bool isRuning = false;

    void InitInfo(int key, int all, const CallBack& over, int interval, const CallBack& each);
    void ResetTimer();
    void ResetInfo() override;
};

// Timers in the game's time, which stands in a pause, or in real time. They advance in steps of a tenth of a second.
// Unused in the game.
class TimerMgr : public BaseManager<TimerMgr> {
public:
    TimerMgr();
    int CreateTimer(bool isRealTime, int allTime, const TimerItem::CallBack& overCallBack, int intervalTime = 0,
                    const TimerItem::CallBack& callBack = {});
    void RemoveTimer(int keyID);
    bool HasTimer(int keyID) const { return timers_.contains(keyID); }
    bool ResetTimer(int keyID);
    void StartTimer(int keyID);  // goes on with the time that was left
    void StopTimer(int keyID);
    void Stop();  // for good: no timer advances any more

private:
    static constexpr double intervalTime = 0.1;
    struct Timer {
        bool isRealTime;
        std::shared_ptr<TimerItem> item;
    };
    engine::Routine Sweep(bool isRealTime);
    void Step(bool isRealTime);
    TimerItem* Find(int keyID) const;
    int TIMER_KEY = 0;
    std::map<int, Timer> timers_;
    engine::Started timer, realTimer;
};

}  // namespace game::tabbyfray
