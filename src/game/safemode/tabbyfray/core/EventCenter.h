#pragma once
#include "game/kit/utilities/EventInfo.h"
#include "game/safemode/tabbyfray/core/E_EventType.h"
#include "game/safemode/tabbyfray/core/Managers.h"

namespace game::tabbyfray {

// The cat game's one way for its parts to tell each other what happened. The first listener of an event decides what it
// carries; whoever then asks for something else gets an error, and nobody is called. An event that nobody listens to
// any more is free again.
//
//     EventCenter::Instance().EventTrigger<int>(E_EventType::E_Fever_Change, 12);
class EventCenter : public BaseManager<EventCenter> {
public:
    template <class... T>
    using Handler = std::type_identity_t<engine::Delegate<void(T...)>>;

    template <class... T>
    void AddEventListener(E_EventType eventName, Handler<T...> func) {
        if (EventInfo<T...>* info = Find<T...>(eventName)) info->listeners += func;
        else eventDic[eventName] = std::make_shared<EventInfo<T...>>(func);
    }
    template <class... T>
    void RemoveEventListener(E_EventType eventName, Handler<T...> func) {
        if (EventInfo<T...>* info = Find<T...>(eventName)) info->listeners -= func;
    }
    template <class... T>
    void EventTrigger(E_EventType eventName, std::type_identity_t<T>... info) {
        if (EventInfo<T...>* found = Find<T...>(eventName)) found->listeners(info...);
    }
    void Clear() { eventDic.clear(); }
    void Clear(E_EventType eventName) { eventDic.erase(eventName); }

private:
    template <class... T>
    EventInfo<T...>* Find(E_EventType eventName) {
        const auto found = eventDic.find(eventName);
        if (found == eventDic.end()) return nullptr;
        if (auto* info = dynamic_cast<EventInfo<T...>*>(found->second.get())) return info;
        if (found->second->Count() > 0) {
            throw std::logic_error("event " + std::to_string(static_cast<int>(eventName)) + " carries something else");
        }
        eventDic.erase(found);
        return nullptr;
    }
    std::map<E_EventType, std::shared_ptr<EventInfoBase>> eventDic;
};

// What one component listens to, so that it can let go of all at once.
class EventListeners {
public:
    template <class... T>
    void Add(E_EventType eventName, EventCenter::Handler<T...> func) {
        EventCenter::Instance().AddEventListener<T...>(eventName, func);
        removals_.push_back([=] { EventCenter::Instance().RemoveEventListener<T...>(eventName, func); });
    }
    void Clear() {
        for (const auto& remove : std::exchange(removals_, {})) remove();
    }

private:
    std::vector<std::function<void()>> removals_;
};

}  // namespace game::tabbyfray
