// "do monkey SECONDS [SEED]": somebody who taps, swipes, types and presses the back key at random for so long, is
// interrupted by calls, restarts, other days and failing servers, and finds the way home now and then, where what the
// player owns is checked (Audit.h). All that follows from the seed. The journal's "monkey" lines tell where it went.
#include <fmt/format.h>

#include "engine/base/math/Random.h"
#include "engine/base/text/ParseNumber.h"
#include "engine/draw/Screen.h"
#include "engine/host/App.h"
#include "engine/host/Journal.h"
#include "engine/host/ScriptCommands.h"
#include "engine/input/Input.h"
#include "engine/input/Pointers.h"
#include "engine/time/FrameLoop.h"
#include "engine/ui/widgets/Control.h"
#include "game/app/SceneManager.h"
#include "game/devtools/player/Audit.h"
#include "game/devtools/player/ScriptedPlayer.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/kit/locks/EventSystemController.h"
#include "game/session/losing/GamePlayLoseLogic.h"
#include "game/tiles/start/TileStart.h"

namespace game {
namespace {

using engine::Vec2;

constexpr engine::FingerSource kFinger{engine::FingerSource::Is::Script, 200};
constexpr engine::FingerSource kOtherFinger{engine::FingerSource::Is::Script, 201};
constexpr int kSwipeFrames = 8;
constexpr int kCalmFrames = 60;
constexpr double kLongestWayHome = 400;  // seconds, with a first song on the way
constexpr std::array kWords{"bee", "o", "<b>%s{0}", "' OR 1=1", "さくら", "../../x"};

// What befalls the player between two stretches: lines of a play script.
constexpr std::array kEvents{
    "pause 2",
    "pause 2",
    "pause 10m",
    "pause 5h",
    "pause 1d",
    "restart",
    "restart",
    "restart",
    "calendar 1d",
    "set phone.network None",
    "set phone.network Wifi",
    "set phone.network Wifi",
    "do web / 500 5",
    "do web / garbage 5",
    "do web / cut 5",
    "do web / silent 2",
    "do web / slow=4 4",
    "set ads.rewarded Reward",
    "set ads.rewarded Close",
    "set ads.rewarded NotReady",
    "set ads.rewarded Failure",
    "set ads.interstitial Failure",
    "set ads.interstitial Reward",
};

void NoticeLeaving();

// What lasts for the run.
struct Memory {
    Memory() {
        engine::TheFrameLoop().Add(engine::Phase::SceneSwap, [] { NoticeLeaving(); });
    }
    std::map<std::string, int> taps;  // by control: what was tapped seldom comes first
    std::optional<Audit> audit;
    bool hasLeft = false;  // the game, by a button or the back key
};
engine::PerRun<Memory> memory;

void NoticeLeaving() {
    if (std::exchange(engine::TheApp().over, false)) memory->hasLeft = true;
}

class Monkey {
public:
    Monkey(double seconds, int seed)
        : chance_(static_cast<std::uint64_t>(seed)), start_(Now()), left_(seconds), seed_(seed) {
        length_ = std::min<double>(seconds, chance_.Int(10, 90));
        goesHome_ = length_ == seconds || chance_.Chance(0.4f);
        playsWell_ = chance_.Chance(0.6f);
        engine::TheJournal().Note("monkey", fmt::format("{} s with seed {}", length_, seed));
    }

    bool operator()() {
        if (!memory->audit && Audit::IsPossible()) memory->audit.emplace();
        engine::TheInput().ReportKey(engine::kBackKey, false);
        if (memory->hasLeft) {
            engine::TheJournal().Note("monkey", "left the game");
            return End("restart");
        }
        if (swipeFrames_ > 0) {
            GoOnSwiping();
            return false;
        }
        const double since = Now() - start_;
        if (since < length_) Romp();
        else if (!goesHome_) return End(chance_.Pick(kEvents));
        else if (IsCalmAtHome()) return AtHome();
        else GoHome(since - length_);
        return false;
    }

private:
    static double Now() { return engine::TheClock().unscaledTime; }

    // The script goes on with what happens next, and the rest of the time.
    bool End(const std::string& event) {
        std::vector<std::string> lines{event};
        if (left_ > length_) lines.push_back(fmt::format("do monkey {} {}", left_ - length_, seed_ + 1));
        engine::TheJournal().Note("monkey", event);
        engine::ScriptGoesOnWith(std::move(lines));
        return true;
    }

    // --- at random

    void Romp() {
        if (--rest_ > 0) return;
        // Some taps come in the middle of a motion.
        rest_ = chance_.Chance(0.2f) ? chance_.Int(1, 6) : chance_.Int(10, 50);
        if (Plays(playsWell_) && !chance_.Chance(0.02f)) return;
        const float roll = chance_.Float();
        if (roll < 0.08f) return engine::TheInput().ReportKey(engine::kBackKey, true);
        if (roll < 0.75f) return Tap(SomeControl());
        if (roll < 0.83f) return Tap(Anywhere());
        if (roll < 0.86f) return TapTwice(SomeControl(), SomeControl());
        if (roll < 0.89f) return engine::TheInput().ReportText(chance_.Pick(kWords));
        at_ = Anywhere();
        step_ = (Anywhere() - at_) / static_cast<float>(kSwipeFrames);
        swipeFrames_ = kSwipeFrames;
        engine::TheInput().ReportDown(kFinger, at_);
    }

    // Lets somebody who knows how play the song, or not. Whether that is done now.
    static bool Plays(bool well) {
        GamePlayCore* core = GamePlayCore::GetInstance(false);
        if (!core || !core->isPlaying) return false;
        core->Owner().GetOrAdd<ScriptedPlayer>().SetEnabled(well);
        return well;
    }

    void GoOnSwiping() {
        engine::TheInput().ReportMove(kFinger, at_ += step_);
        if (--swipeFrames_ == 0) engine::TheInput().ReportUp(kFinger);
    }

    static void Tap(Vec2 place) {
        engine::TheInput().ReportDown(kFinger, place);
        engine::TheInput().ReportUp(kFinger);
    }
    static void TapTwice(Vec2 one, Vec2 other) {
        engine::TheInput().ReportDown(kFinger, one);
        Tap(other);
        engine::TheInput().ReportDown(kOtherFinger, other);
        engine::TheInput().ReportUp(kFinger);
        engine::TheInput().ReportUp(kOtherFinger);
    }

    Vec2 Anywhere() { return Vec2(chance_.Float(), chance_.Float()) * engine::TheScreen().Size(); }

    // One that a finger can reach; mostly one that was tapped seldom.
    Vec2 SomeControl() {
        struct Choice {
            int* taps;
            std::string name;
            Vec2 place;
        };
        std::vector<engine::Entity*> objects;
        for (const engine::Component* one : engine::TheWorld().FindAll<engine::Control>())
            objects.push_back(&one->Owner());
        for (const engine::Component* one : engine::TheWorld().FindAll<TileStart>()) objects.push_back(&one->Owner());
        if (const GamePlayCore* core = GamePlayCore::GetInstance(false); core && !core->isPlaying) {
            for (const auto& tile : core->activeTiles) objects.push_back(&tile->Owner());  // one may wait for a tap
        }
        std::vector<Choice> choices;
        for (engine::Entity* object : objects) {
            const auto place = engine::ThePointers().PlaceOf(*object);
            const auto hits = place ? engine::ThePointers().HitsAt(*place) : std::vector<engine::PointerHit>();
            if (hits.empty() || !hits.front().object->IsBelow(*object)) continue;
            std::string name = object->Root().name + " " + object->name;
            choices.push_back({&memory->taps[name], name, *place});
        }
        if (choices.empty()) return Anywhere();
        chance_.Shuffle(choices);
        const bool isCurious = chance_.Chance(0.5f);
        const Choice& choice = isCurious
                                   ? *std::ranges::min_element(choices, {}, [](const Choice& one) { return *one.taps; })
                                   : choices.front();
        ++*choice.taps;
        engine::TheJournal().Note("monkey", "taps " + choice.name);
        return choice.place;
    }

    // --- home, as somebody finds it who knows the back key and tries a button where it does not help

    bool IsCalmAtHome() {
        const bool isCalm = engine::IsActiveInWorld("UGUI_Home") && !SceneManager::HasPopup() &&
                            !EventSystemController::Instance().IsLocked() && !SceneManager::GetIsLoadingShield();
        calmFrames_ = isCalm ? calmFrames_ + 1 : 0;
        return calmFrames_ >= kCalmFrames;
    }

    void GoHome(double seconds) {
        if (seconds > kLongestWayHome) throw std::runtime_error(WhereItIs());
        if (calmFrames_ > 0 || --rest_ > 0) return;
        rest_ = 70;
        // The back key only stops a running song: a first one has to be played to its end, others end by a miss.
        const GamePlayCore* core = GamePlayCore::GetInstance(false);
        const bool isFirst = core && !core->isTutorialDone;
        if (Plays(isFirst)) return;
        if (const auto tile = isFirst ? GamePlayLoseLogic::Instance().GetLowestTile() : nullptr) {
            if (const auto place = engine::ThePointers().PlaceOf(tile->Owner())) return Tap(*place);
        }
        if (++tries_ % 4 != 0) return engine::TheInput().ReportKey(engine::kBackKey, true);
        Tap(SomeControl());
    }

    static std::string WhereItIs() {
        return fmt::format("home cannot be reached from {}{}{}{}", engine::KeyToText(SceneManager::CurrentScene()),
                           SceneManager::HasPopup() ? ", a popup is open" : "",
                           EventSystemController::Instance().IsLocked() ? ", touches are locked" : "",
                           SceneManager::GetIsLoadingShield() ? ", the loading cover stays" : "");
    }

    bool AtHome() {
        engine::TheJournal().Note("monkey", "is at home");
        memory->audit->Check();
        if (left_ <= length_) return true;
        return End(chance_.Pick(kEvents));
    }

    engine::Random chance_;
    double start_, left_, length_ = 0;  // seconds; `left_` of the whole command, `length_` of this stretch
    int seed_;
    bool goesHome_ = false, playsWell_ = false;
    int rest_ = 0, swipeFrames_ = 0, calmFrames_ = 0, tries_ = 0;
    Vec2 at_{0}, step_{0};
};

void LetLoose(std::span<const std::string> words) {
    const auto seconds = words.empty() ? std::nullopt : engine::ParseNumber<double>(words[0]);
    if (!seconds || words.size() > 2) throw std::runtime_error("seconds are wanted, and perhaps a seed");
    const int seed =
        words.size() == 2 ? engine::NumberIn(words[1]) : static_cast<int>(engine::TheRandom().Index(1 << 30));
    engine::ScriptWaitsUntil("the monkey sleeps", *seconds + 2 * kLongestWayHome, Monkey(*seconds, seed));
}
AT_LOAD(engine::AddScriptCommand("monkey", &LetLoose));

}  // namespace
}  // namespace game
