#pragma once
#include <bitset>

#include "engine/base/PerRun.h"
#include "engine/base/events/Delegate.h"
#include "engine/input/Key.h"
#include "engine/input/Touch.h"

namespace engine {

// A key that touches a point of the screen while it is held.
struct KeyFinger {
    Key key = Key::None;
    Delegate<Vec2()> point;  // asked when the key goes down
};

// Comes before the game: what it takes, the game never hears of. Releases of keys reach both.
class IInputGuard {
public:
    virtual ~IInputGuard() = default;
    virtual bool TakesFinger(Vec2 at) = 0;  // it comes down there; the guard has it to its end
    virtual void Follow(const FingerSource& finger, Vec2 at, bool over) = 0;
    virtual bool TakesKey(Key key, bool down) = 0;
    virtual bool TakesText(const std::string& text) = 0;
    virtual bool WantsText() const = 0;
};

// Fingers, keys and typed text, steady for the whole of a frame.
class Input {
public:
    Input();

    const std::vector<Touch>& Touches() const { return touches_; }
    const Touch* Find(int finger) const;
    Vec2 MousePosition() const { return mouse_; }  // or where the first finger is or was
    Vec2 Wheel() const { return wheel_; }          // notches since the last frame, to the right and down

    bool Held(Key key) const { return held_[Index(key)]; }
    bool Down(Key key) const { return down_[Index(key)]; }  // since the last frame
    bool Up(Key key) const { return up_[Index(key)]; }
    bool Typed(Key key) const { return typed_[Index(key)]; }  // went down, or repeats while it is held
    void Consume(Key key) { down_.reset(Index(key)); }  // it is answered: nobody else sees it go down in this frame
    // What opens on a screen, like a list of choices, answers the back key before the screen hears of it. It says
    // whether there was still something to close.
    void AnswerBackKey(Delegate<bool()> close) { closesFirst_ = std::move(close); }
    const std::string& Text() const { return text_; }  // typed since the last frame
    // What an input method shows at the caret until it is typed. So long the keys are its own.
    const std::string& Composing() const { return composing_; }

    // Keys that play the lanes: off until the game switches them on, and while somebody types.
    void SetKeyFingers(std::vector<KeyFinger> fingers);
    void UseKeyFingers(bool on);
    void SetTyping(bool on);  // a text field has the focus
    bool Typing() const { return typing_; }
    // Who wants text: 0 is nobody, and each field that gets the focus has another number. Only while there is one may
    // an input method see the keys, or it takes them from the game.
    int TextTaker() const { return typing_ ? fields_ : guard_ && guard_->WantsText() ? -1 : 0; }
    Rect caret;  // of that field, on the screen: an input method shows its choices beside it

    // Without it a finger that comes down beside another one is not seen. Fingers that only rest on the glass are none:
    // they end without a tap when it is switched off, as a song ends, and when another finger comes down later on.
    bool multiTouchEnabled = true;

    // Where and when a finger last came down, a key that stands for one included. Since the back key there was none.
    struct Press {
        Vec2 at{-1e6f};
        double when = -1e9;  // by the unscaled time
    };
    const Press& LastPress() const { return lastPress_; }

    void SetGuard(IInputGuard* guard) { guard_ = guard; }

    // --- what the host, scripts and tests report; the game sees it from the next frame on
    void ReportDown(FingerSource source, Vec2 at) { reports_.push_back({Report::Is::Down, source, at}); }
    void ReportMove(FingerSource source, Vec2 at) { reports_.push_back({Report::Is::Move, source, at}); }
    void ReportUp(FingerSource source) { reports_.push_back({Report::Is::Up, source}); }
    void ReportKey(Key key, bool down);
    void ReportText(std::string_view text);
    void ReportComposing(std::string_view text);
    void ReportMouse(Vec2 at) { mouse_ = at; }  // it moves without touching
    void ReportWheel(Vec2 notches) { nextWheel_ += notches; }
    // The system has taken this finger from us, and never says so at once. All that were down with it went, too.
    void ReportLost(FingerSource source) { reports_.push_back({Report::Is::Lost, source}); }
    void CancelTouches();  // all end without a tap, and a finger that stays down is nobody's until it lifts
    void Cancel();         // the same when the screen was taken away; keys go up, too

private:
    struct Report {
        enum class Is : std::uint8_t { Down, Move, Up, Cancel, Lost } is;
        FingerSource source;
        Vec2 at{0};
    };
    struct KeyReport {
        Key source;
        bool down;
    };
    using Keys = std::bitset<512>;
    static std::size_t Index(Key key) { return static_cast<std::size_t>(key); }

    void Advance();
    template <class AnyReport>
    void TakeAll(std::vector<AnyReport>& reports);
    bool Take(const Report& report);  // false when it must wait for the next frame
    bool Take(const KeyReport& report);
    bool Guarded(const Report& report);
    void AdvanceKeys();
    void FollowFirstFinger();
    void Begin(const Report& report);
    static bool Rests(const Touch& touch);
    void EndTouches();
    void LiftKeyFingers();
    void TouchByKey(Key key, bool down);

    std::vector<Touch> touches_;
    std::vector<Report> reports_;
    IInputGuard* guard_ = nullptr;
    std::vector<FingerSource> guarded_;  // fingers that the guard has taken
    std::vector<KeyReport> keys_;
    std::vector<KeyFinger> keyFingers_;
    Delegate<bool()> closesFirst_;
    Keys held_, down_, up_, typed_;
    std::string text_, nextText_, composing_, nextComposing_;
    Press lastPress_;
    Vec2 mouse_{0}, wheel_{0}, nextWheel_{0};
    std::uint32_t presses_ = 0;
    int fields_ = 0;  // how many text fields have had the focus so far
    bool useKeyFingers_ = false, typing_ = false, tookSeveral_ = true;
};

Input& TheInput();

}  // namespace engine
