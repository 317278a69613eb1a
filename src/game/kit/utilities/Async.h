#pragma once

namespace game {

// Calls that come later, in real seconds. One with an id takes the place of an earlier one with the same id.
//
//     Async::Call([this] { HideBanner(); }, 3, "banner");
//     Async::Kill("banner");
class Async {
public:
    struct AsyncCallback {
        AsyncCallback& SetId(std::string newId);
        AsyncCallback& SetGroup(std::string newGroup) { return group = std::move(newGroup), *this; }
        // Puts the call off: so many seconds from now, or so many more than before.
        AsyncCallback& Delay(float delay, bool fromNow);
        AsyncCallback& Repeat(int count,
                              std::optional<float> interval = {});  // runs so many times more after the first
        void Stop() { isDie = true; }
        void AllowSpeedUp(bool value) { speedUp = value; }  // a run that comes late does not put off the next one
        bool IsAlive() const { return !isDie && repeatCount >= 0; }

        std::function<void()> callback;
        std::function<bool()> waitFunc;  // must have been true once before it runs
        std::string id, group;
        double time = 0;
        float repeatDelay = 0;
        int repeatCount = 0;
        bool isDie = false, speedUp = false;
    };
    using Handle = std::shared_ptr<AsyncCallback>;

    // `refreshRealtime`: counted from this moment rather than from the start of the frame.
    static Handle Call(std::function<void()> action, float delay, std::string id = {}, bool refreshRealtime = false);
    // Runs once `wait` is true, asked every frame from its time on.
    static Handle Wait(std::function<bool()> wait, std::function<void()> action, float delay = 0, std::string id = {});
    static void Kill(std::string_view id);
    static void KillGroup(std::string_view group);
    static Handle GetById(std::string_view id);

    Async();

private:
    static Async& Api();
    Handle Add(Handle call);
    void Process();
    void Run(AsyncCallback& call);

    std::vector<Handle> queue_;
    double realTime_;
    int unsatisfied_ = 0;  // how often waiting calls were asked in vain since the last warning
};

}  // namespace game
