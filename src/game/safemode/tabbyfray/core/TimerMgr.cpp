#include "game/safemode/tabbyfray/core/TimerMgr.h"

#include "game/safemode/tabbyfray/core/MonoMgr.h"

namespace game::tabbyfray {

void TimerItem::InitInfo(int key, int all, const CallBack& over, int interval, const CallBack& each) {
    keyID = key;
    maxAllTime = all;
    maxIntervalTime = interval;
    overCallBack = over;
    callBack = each;
    ResetTimer();
}
void TimerItem::ResetTimer() {
    allTime = maxAllTime;
    intervalTime = maxIntervalTime;
    isRuning = true;
}
void TimerItem::ResetInfo() { overCallBack = callBack = {}; }

TimerMgr::TimerMgr()
    : timer(MonoMgr::Instance().Start(Sweep(false))), realTimer(MonoMgr::Instance().Start(Sweep(true))) {}

engine::Routine TimerMgr::Sweep(bool isRealTime) {
    while (true) {
        co_await (isRealTime ? engine::UnscaledSeconds(intervalTime) : engine::Seconds(intervalTime));
        Step(isRealTime);
    }
}
void TimerMgr::Step(bool isRealTime) {
    constexpr int kStep = 100;
    std::vector<std::shared_ptr<TimerItem>> running;  // a copy, as callbacks may add and remove timers
    for (const auto& [key, one] : timers_) {
        if (one.isRealTime == isRealTime && one.item->isRuning) running.push_back(one.item);
    }
    for (const std::shared_ptr<TimerItem>& item : running) {
        if (item->callBack && (item->intervalTime -= kStep) <= 0) {
            item->intervalTime = item->maxIntervalTime;
            item->callBack();
        }
        if (Find(item->keyID) != item.get() || (item->allTime -= kStep) > 0) continue;
        const TimerItem::CallBack over = item->overCallBack;
        const int key = item->keyID;
        over();
        if (Find(key) == item.get() && item->allTime <= 0) RemoveTimer(key);
    }
}

int TimerMgr::CreateTimer(bool isRealTime, int allTime, const TimerItem::CallBack& overCallBack, int interval,
                          const TimerItem::CallBack& callBack) {
    const auto item = PoolMgr::Instance().GetObj<TimerItem>();
    item->InitInfo(++TIMER_KEY, allTime, overCallBack, interval, callBack);
    timers_[TIMER_KEY] = {isRealTime, item};
    return TIMER_KEY;
}
void TimerMgr::RemoveTimer(int keyID) {
    const auto found = timers_.find(keyID);
    if (found == timers_.end()) return;
    PoolMgr::Instance().PushObj(found->second.item);
    timers_.erase(found);
}
TimerItem* TimerMgr::Find(int keyID) const {
    const auto found = timers_.find(keyID);
    return found == timers_.end() ? nullptr : found->second.item.get();
}
bool TimerMgr::ResetTimer(int keyID) {
    TimerItem* item = Find(keyID);
    if (item) item->ResetTimer();
    return item != nullptr;
}
void TimerMgr::StartTimer(int keyID) {
    if (TimerItem* item = Find(keyID)) item->isRuning = true;
}
void TimerMgr::StopTimer(int keyID) {
    if (TimerItem* item = Find(keyID)) item->isRuning = false;
}
void TimerMgr::Stop() {
    timer.End();
    realTimer.End();
}

}  // namespace game::tabbyfray
