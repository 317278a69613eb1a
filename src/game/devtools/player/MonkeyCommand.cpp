// "do monkey SECONDS": taps, swipes, types and presses the back key at random, then goes on at random until it is at
// home again. What it does follows from the script's seed.
#include "engine/base/math/Random.h"
#include "engine/base/text/ParseNumber.h"
#include "engine/draw/Screen.h"
#include "engine/host/App.h"
#include "engine/host/ScriptCommands.h"
#include "engine/input/Input.h"
#include "engine/input/Pointers.h"
#include "engine/ui/widgets/Control.h"
#include "game/app/SceneManager.h"
#include "game/devtools/player/ScriptedPlayer.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/tiles/start/TileStart.h"

namespace game {
namespace {

using engine::Vec2;

constexpr engine::FingerSource kFinger{engine::FingerSource::Is::Script, 200};
constexpr double kLongestWayHome = 900;  // seconds
constexpr int kSwipeFrames = 8;

class Monkey {
public:
    explicit Monkey(double seconds) : chance_(engine::TheRandom().Index(1 << 30)), end_(Now() + seconds) {}

    bool operator()() {
        engine::TheApp().over = false;  // it may have agreed to quit
        engine::TheInput().ReportKey(engine::kBackKey, false);
        if (swipeFrames_ > 0) {
            GoOnSwiping();
            return false;
        }
        if (Now() > end_ && IsAtHome()) return true;
        if (--rest_ > 0) return false;
        rest_ =
            chance_.Chance(0.2f) ? chance_.Int(1, 6) : chance_.Int(10, 50);  // some taps come in the middle of a motion
        if (!LetsFingersPlay()) Act();
        return false;
    }

private:
    static double Now() { return engine::TheClock().unscaledTime; }
    static bool IsAtHome() { return engine::IsActiveInWorld("UGUI_Home") && !SceneManager::HasPopup(); }

    // Some plays are played well for a while, so that there are results with stars.
    bool LetsFingersPlay() {
        GamePlayCore* core = GamePlayCore::GetInstance(false);
        if (!core || !core->isPlaying) return false;
        ScriptedPlayer& fingers = core->Owner().GetOrAdd<ScriptedPlayer>();
        if (chance_.Chance(0.006f) || core->currentLoop > 0) fingers.SetEnabled(false);
        return fingers.Enabled();
    }

    void Act() {
        const float roll = chance_.Float();
        if (roll < (Now() > end_ ? 0.3f : 0.08f)) return engine::TheInput().ReportKey(engine::kBackKey, true);
        if (roll < 0.75f) return Tap(SomeControl());
        if (roll < 0.85f) return Tap(Anywhere());
        if (roll < 0.88f) return engine::TheInput().ReportText(chance_.Pick(kWords));
        at_ = Anywhere();
        step_ = (Anywhere() - at_) / static_cast<float>(kSwipeFrames);
        swipeFrames_ = kSwipeFrames;
        engine::TheInput().ReportDown(kFinger, at_);
    }

    void GoOnSwiping() {
        engine::TheInput().ReportMove(kFinger, at_ += step_);
        if (--swipeFrames_ == 0) engine::TheInput().ReportUp(kFinger);
    }

    static void Tap(Vec2 place) {
        engine::TheInput().ReportDown(kFinger, place);
        engine::TheInput().ReportUp(kFinger);
    }

    Vec2 Anywhere() { return Vec2(chance_.Float(), chance_.Float()) * engine::TheScreen().Size(); }

    Vec2 SomeControl() {
        std::vector<engine::Component*> controls;
        for (engine::Component* one : engine::TheWorld().FindAll<engine::Control>()) controls.push_back(one);
        for (engine::Component* one : engine::TheWorld().FindAll<TileStart>()) controls.push_back(one);
        chance_.Shuffle(controls);
        for (const engine::Component* control : controls) {
            const auto place = engine::ThePointers().PlaceOf(control->Owner());
            const auto hits = place ? engine::ThePointers().HitsAt(*place) : std::vector<engine::PointerHit>();
            if (!hits.empty() && hits.front().object->IsBelow(control->Owner())) return *place;
        }
        return Anywhere();
    }

    static constexpr std::array kWords{"bee", "o", "<b>%s{0}", "' OR 1=1", "さくら", "../../x"};
    engine::Random chance_;
    double end_;
    int rest_ = 0, swipeFrames_ = 0;
    Vec2 at_{0}, step_{0};
};

void LetLoose(std::span<const std::string> words) {
    const auto seconds = words.size() == 1 ? engine::ParseNumber<double>(words[0]) : std::nullopt;
    if (!seconds) throw std::runtime_error("seconds are wanted");
    engine::ScriptWaitsUntil("not at home", *seconds + kLongestWayHome, Monkey(*seconds));
}
const bool added = engine::AddScriptCommand("monkey", &LetLoose);

}  // namespace
}  // namespace game
