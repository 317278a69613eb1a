#pragma once
#include "engine/base/events/Delegate.h"

namespace engine {

// A call written in data: "path:Component.Method(arguments)".
struct Binding {
    RawRef target;
    const Member* method = nullptr;
    std::vector<Argument> arguments;
};

// The handlers, shared with every raise under way, so that neither changes nor the event's end can hurt one.
struct Handlers {
    struct Entry {
        AnyDelegate call;
        std::uint32_t removed = 0;  // the change that removed it
    };
    std::vector<Entry> entries;
    std::vector<Binding> bindings;
    int holders = 1, raising = 0;
    std::uint32_t changes = 0;
    bool untidy = false;
    void Release() {
        if (--holders == 0) Drop();
    }
    void Drop();
    void Tidy();
};

class EventBase {
public:
    EventBase() = default;
    EventBase(const EventBase&) : EventBase() {}  // handlers belong to one event
    EventBase& operator=(const EventBase&) { return *this; }
    ~EventBase() {
        if (handlers_) handlers_->Release();
    }
    void Bind(Binding binding);
    void ClearBindings() {
        if (handlers_) handlers_->bindings.clear();
    }
    void CopyBindings(const EventBase& from);
    std::vector<Binding>* Bindings() { return handlers_ ? &handlers_->bindings : nullptr; }
    std::size_t Count() const;  // handlers added by code
    void Clear();               // removes those; what is bound in data stays

protected:
    void Add(const AnyDelegate& call);
    void Remove(const AnyDelegate& call);

    class Raising {
    public:
        explicit Raising(Handlers* handlers)
            : handlers_(handlers), count_(handlers->entries.size()), since_(handlers->changes) {
            ++handlers->holders;
            ++handlers->raising;
        }
        ~Raising() {
            if (--handlers_->raising == 0 && handlers_->untidy) handlers_->Tidy();
            handlers_->Release();
        }
        Raising(const Raising&) = delete;
        Raising& operator=(const Raising&) = delete;
        // Also one that was removed since the raise began.
        std::optional<AnyDelegate> Next();
        void CallBindings(Arguments values);
        bool HasBindings() const { return !handlers_->bindings.empty(); }

    private:
        Handlers* handlers_;
        std::size_t count_, next_ = 0;
        std::uint32_t since_;
    };
    Handlers* handlers_ = nullptr;
};

template <class A>
concept Passable = std::is_constructible_v<Argument, A> || std::is_enum_v<std::remove_cvref_t<A>>;
template <Passable A>
Argument Pass(const A& value) {
    if constexpr (std::is_enum_v<A>) return Argument(static_cast<std::int64_t>(value));
    else return Argument(value);
}

// Handlers run in the order added, over the list as it stood when the raise began. Raising again, changing the list
// and destroying the event's owner while it is raised are all safe. A failure goes to the raiser. What is bound in
// data comes first, and its failures go to the log.
template <class... A>
class Event : public EventBase {
public:
    using Handler = Delegate<void(A...)>;
    void operator+=(const Handler& h) { Add(h.Untyped()); }
    void operator-=(const Handler& h) { Remove(h.Untyped()); }  // the last equal one
    void operator()(A... a) const {
        if (!handlers_) return;
        Raising raising(handlers_);
        if (raising.HasBindings()) {
            if constexpr (sizeof...(A) != 0 && (Passable<A> && ...)) {
                const Argument values[] = {Pass(a)...};
                raising.CallBindings({values, sizeof...(A)});
            } else {
                raising.CallBindings({});
            }
        }
        while (const auto call = raising.Next()) Handler::Call(*call, a...);
    }
};

}  // namespace engine
