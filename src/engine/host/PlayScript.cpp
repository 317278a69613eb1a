#include "engine/host/PlayScript.h"

#include <fmt/format.h>
#include <fmt/ranges.h>

#include <filesystem>
#include <fstream>

#include "engine/base/math/Random.h"
#include "engine/base/text/ParseNumber.h"
#include "engine/draw/Drawing.h"
#include "engine/draw/Screen.h"
#include "engine/files/FileWriter.h"
#include "engine/files/Settings.h"
#include "engine/host/App.h"
#include "engine/host/Host.h"
#include "engine/host/Journal.h"
#include "engine/host/MemberText.h"
#include "engine/host/ScreenCheck.h"
#include "engine/host/ScriptCommands.h"
#include "engine/input/Input.h"
#include "engine/input/PointerModule.h"
#include "engine/input/Pointers.h"
#include "engine/scene/Scenes.h"
#include "engine/sound/Sound.h"
#include "engine/time/Clock.h"

namespace engine {
namespace {

constexpr double kPatience = 10;  // seconds of game time

struct Wrong : std::runtime_error {
    using std::runtime_error::runtime_error;
};

std::vector<std::string> Words(const std::string& line) {
    std::vector<std::string> words;
    for (std::size_t i = 0; i < line.size();) {
        if (line[i] == '#') break;
        if (std::isspace(static_cast<unsigned char>(line[i]))) {
            ++i;
            continue;
        }
        const bool quoted = line[i] == '"';
        if (quoted) ++i;
        const std::size_t end = std::min(line.find_first_of(quoted ? "\"" : " \t\r", i), line.size());
        words.push_back(line.substr(i, end - i));
        i = end + (quoted ? 1 : 0);
    }
    return words;
}
double Number(const std::string& word) {
    if (const auto number = ParseNumber<double>(word)) return *number;
    throw Wrong("'" + word + "' is not a number");
}
Vec2 Place(const std::string& x, const std::string& y) {  // from the picture's upper left to the screen's lower left
    return {static_cast<float>(Number(x)), static_cast<float>(TheScreen().height) - static_cast<float>(Number(y))};
}

// "30", "10m", "-3h", "2d"
double SpanSeconds(const std::string& word) {
    for (const auto& [unit, seconds] : {std::pair{'m', 60}, {'h', 3600}, {'d', 86400}}) {
        if (word.ends_with(unit)) return Number(word.substr(0, word.size() - 1)) * seconds;
    }
    return Number(word);
}

bool IsSeen(const std::string& part) {
    return std::ranges::any_of(TextsSeen(), [&](const std::string& text) { return text.find(part) != text.npos; });
}
std::string WhatIsSeen() { return fmt::format("seen are only: {}", fmt::join(TextsSeen(), " | ")); }

bool IsError(std::string_view journalLine) {  // "  12.345 error    ..."
    return journalLine.substr(journalLine.find('.') + 4).starts_with(" error ");
}

void ExpectInJournal(std::span<const std::string> texts) {
    const std::vector<std::string>& lines = TheJournal().Lines();
    auto line = lines.begin();
    for (const std::string& text : texts) {
        line = std::find_if(line, lines.end(), [&](const std::string& one) { return one.find(text) != one.npos; });
        if (line == lines.end()) throw Wrong("no such line: " + text);
        ++line;
    }
}

void Save(const Pixels& picture, const std::filesystem::path& file) {
    if (file.has_parent_path()) std::filesystem::create_directories(file.parent_path());
    if (!picture.SavePng(file)) throw Wrong("could not be written");
}

Pixels SideBySide(const std::vector<Pixels>& pictures) {
    constexpr int kGap = 6;
    const int step = pictures.front().width + kGap;
    Pixels strip(step * static_cast<int>(pictures.size()) - kGap, pictures.front().height);
    for (int x = 0; const Pixels& picture : pictures) {
        const Pixels part = picture.Part(0, 0, step - kGap, strip.height);  // the phone may have been turned
        for (int y = 0; y < part.height; ++y) std::copy_n(part.At(0, y), part.width * 4, strip.At(x, y));
        x += step;
    }
    return strip;
}

}  // namespace

struct PlayScript::Command {
    const char* name;
    std::size_t least, most;  // how many words may follow it
    Outcome (PlayScript::*run)(const Line& line);
};

const PlayScript::Command* PlayScript::Find(const Line& line) {
    static constexpr Command commands[] = {
        {"scene", 1, 1, &PlayScript::Scene},     {"wait", 1, 3, &PlayScript::Wait},
        {"tap", 1, 2, &PlayScript::Tap},         {"touch", 4, 4, &PlayScript::Touch},
        {"key", 1, 2, &PlayScript::Key},         {"run", 1, 1, &PlayScript::Run},
        {"shot", 1, 1, &PlayScript::Shot},       {"expect", 2, 99, &PlayScript::Expect},
        {"set", 2, 2, &PlayScript::Set},         {"quit", 0, 0, &PlayScript::Quit},
        {"record", 1, 1, &PlayScript::Record},   {"do", 1, 99, &PlayScript::Do},
        {"film", 3, 3, &PlayScript::Film},       {"swipe", 5, 5, &PlayScript::Swipe},
        {"type", 1, 1, &PlayScript::TypeIn},     {"allow", 2, 2, &PlayScript::Allow},
        {"pause", 1, 1, &PlayScript::Pause},     {"calendar", 1, 1, &PlayScript::Calendar},
        {"restart", 0, 0, &PlayScript::Restart}, {"kill", 0, 0, &PlayScript::Kill},
        {"seed", 1, 1, &PlayScript::Seed},       {"focus", 1, 1, &PlayScript::Focus},
        {"frames", 1, 1, &PlayScript::Frames},   {"hitch", 1, 99, &PlayScript::Hitch},
        {"sleep", 1, 1, &PlayScript::Sleep},
    };
    for (const Command& c : commands) {
        const std::size_t words = line.words.size() - 1;
        if (line.words[0] == c.name && words >= c.least && words <= c.most) return &c;
    }
    return nullptr;
}

PlayScript::PlayScript(const std::string& file, Host& host) : file_(file), host_(host) {
    std::ifstream in(file);
    if (!in || std::filesystem::is_directory(file)) throw Wrong("no script " + file);
    std::string text;
    std::ptrdiff_t repeated = 0;  // the first line that comes more than once
    int times = 0;
    for (int number = 1; std::getline(in, text); ++number) {
        Line line{number, Words(text)};
        if (line.words.empty()) continue;
        if (line.words[0] == "repeat" && line.words.size() == 2 && times == 0) {
            repeated = std::ssize(lines_);
            times = static_cast<int>(Number(line.words[1]));
            continue;
        }
        if (line.words[0] == "end" && times > 0) {
            const std::vector<Line> block(lines_.begin() + repeated, lines_.end());
            for (; times > 1; --times) lines_.insert(lines_.end(), block.begin(), block.end());
            times = 0;
            continue;
        }
        if (!Find(line)) throw Wrong(fmt::format("{}:{}: not a command: {}", file, number, text));
        const bool namesError = line.words.size() == 3 && line.words[1] == "error";
        if (namesError) namedErrors_.push_back(line.words[2]);
        lines_.push_back(std::move(line));
    }
    if (times > 0) throw Wrong(file + ": repeat without an end");
    TheJournal().Keep();
}
PlayScript::~PlayScript() = default;

bool PlayScript::OpensScene() const {
    return std::ranges::any_of(lines_, [](const Line& line) { return line.words[0] == "scene"; });
}

bool PlayScript::Advance() {
    FailOnErrors();
    while (failure_.empty() && next_ < lines_.size()) {
        const Line& line = lines_[next_];
        if (frames_ > 0) {  // the last line still shows its effect
            --frames_;
            return true;
        }
        if (since_ < 0) since_ = TheClock().unscaledTime;
        try {
            if ((this->*Find(line)->run)(line) == Outcome::Again) return true;
        } catch (const std::exception& e) {
            failure_ = fmt::format("{}:{}: {}: {}", file_, line.number, fmt::join(line.words, " "), e.what());
        }
        since_ = -1;
        ++next_;
        FailOnErrors();
    }
    return failure_.empty() && frames_-- > 0;
}

void PlayScript::FailOnErrors() {
    const std::vector<std::string>& journal = TheJournal().Lines();
    while (failure_.empty() && linesChecked_ < journal.size()) {
        const std::string& entry = journal[linesChecked_++];
        const auto names = [&](const std::string& part) { return entry.find(part) != entry.npos; };
        if (!IsError(entry) || std::ranges::any_of(namedErrors_, names)) continue;
        const int number = lines_.empty() ? 0 : lines_[std::min(next_, lines_.size() - 1)].number;
        failure_ = fmt::format("{}:{}: an error was logged: {}", file_, number, entry);
    }
}

PlayScript::Outcome PlayScript::AskAgain(double seconds, const std::string& why) const {
    if (TheClock().unscaledTime - since_ >= seconds) throw Wrong(fmt::format("{} after {} s", why, seconds));
    return Outcome::Again;
}

PlayScript::Outcome PlayScript::Scene(const Line& line) {
    if (!load_) {
        if (!Scenes::Has(line.words[1])) throw Wrong("no such scene");
        load_ = TheScenes().Load(line.words[1]);
    }
    if (!load_->Done()) return AskAgain(kPatience, "still loading");
    if (!std::exchange(load_, nullptr)->Root().Result()) throw Wrong("it could not be read");
    return Outcome::Done;
}

PlayScript::Outcome PlayScript::Wait(const Line& line) {
    if (line.words[1] == "log" && line.words.size() > 2) return WaitForLog(line);
    if (line.words.size() > 2 && (line.words[1] == "gone" || line.words[1] == "text")) {
        const bool isText = line.words[1] == "text";
        if (isText ? IsSeen(line.words[2]) : !IsActiveInWorld(line.words[2])) return Outcome::Done;
        return AskAgain(line.words.size() > 3 ? Number(line.words[3]) : kPatience,
                        isText ? WhatIsSeen() : "still there");
    }
    if (IsActiveInWorld(line.words[1])) return Outcome::Done;
    return AskAgain(line.words.size() > 2 ? Number(line.words[2]) : kPatience, "not there");
}

PlayScript::Outcome PlayScript::WaitForLog(const Line& line) {
    const std::vector<std::string>& lines = TheJournal().Lines();
    while (linesRead_ < lines.size()) {
        if (lines[linesRead_++].find(line.words[2]) != std::string::npos) return Outcome::Done;
    }
    return AskAgain(line.words.size() > 3 ? Number(line.words[3]) : kPatience, "no such line");
}

PlayScript::Outcome PlayScript::Tap(const Line& line) {
    Vec2 at{0};
    if (line.words.size() == 3) at = Place(line.words[1], line.words[2]);
    else {
        const Entity* object = TheWorld().Find(line.words[1]);
        if (!object) return AskAgain(kPatience, "not there");
        const auto place = ThePointers().PlaceOf(*object);
        if (!place) return AskAgain(kPatience, "cannot be touched or seen");
        const auto hits = ThePointers().HitsAt(*place);
        Entity* top = hits.empty() ? nullptr : hits.front().object.Get();
        if (!top) return AskAgain(kPatience, "takes no touches");
        if (!top->IsBelow(*object)) return AskAgain(kPatience, "covered by " + top->name);
        if (ThePointers().Module().HoldsTouches()) return AskAgain(kPatience, "the interface is locked");
        if (!ThePointers().Module().TakesPress(*top, *place)) return AskAgain(kPatience, "takes no touch yet");
        at = *place;
    }
    const FingerSource finger{FingerSource::Is::Script, -1};
    TheInput().ReportDown(finger, at);
    TheInput().ReportUp(finger);
    frames_ = 2;  // it begins in one and ends in the next
    return Outcome::Done;
}

PlayScript::Outcome PlayScript::Touch(const Line& line) {
    const FingerSource finger{FingerSource::Is::Script, static_cast<std::int64_t>(Number(line.words[1]))};
    const Vec2 at = Place(line.words[3], line.words[4]);
    if (line.words[2] == "down") TheInput().ReportDown(finger, at);
    else if (line.words[2] == "move" || line.words[2] == "up") TheInput().ReportMove(finger, at);
    else throw Wrong("a finger goes down, move or up");
    if (line.words[2] == "up") TheInput().ReportUp(finger);
    return Outcome::Done;
}

PlayScript::Outcome PlayScript::Key(const Line& line) {
    const auto key = TypeOf<engine::Key>().Number(line.words[1]);
    if (!key) throw Wrong("no such key");
    if (line.words.size() == 2) {
        const bool begins = TheClock().unscaledTime == since_;
        TheInput().ReportKey(static_cast<engine::Key>(*key), begins);
        frames_ = begins ? 0 : 1;
        return begins ? Outcome::Again : Outcome::Done;
    }
    if (line.words[2] != "down" && line.words[2] != "up") throw Wrong("a key goes down or up");
    TheInput().ReportKey(static_cast<engine::Key>(*key), line.words[2] == "down");
    return Outcome::Done;
}

PlayScript::Outcome PlayScript::Run(const Line& line) {
    const double left = Number(line.words[1]) - (TheClock().unscaledTime - since_);
    return left > Host::kFrame / 2 ? Outcome::Again : Outcome::Done;
}

Pixels PlayScript::Capture() {
    auto picture = host_.CanDraw() ? TheDrawing().Capture() : std::nullopt;
    if (!picture) throw Wrong("nothing can be drawn here");
    return std::move(*picture);
}

PlayScript::Outcome PlayScript::Shot(const Line& line) {
    Save(Capture(), line.words[1]);
    std::vector<std::string> faults = LabelFaults();
    std::ranges::move(PictureFaults(), std::back_inserter(faults));
    if (!faults.empty()) throw Wrong(fmt::format("\n{}", fmt::join(faults, "\n")));
    return Outcome::Done;
}

PlayScript::Outcome PlayScript::Film(const Line& line) {
    constexpr int kSmaller = 4;
    const double count = Number(line.words[2]), taken = static_cast<double>(film_.size());
    const double due = taken * Number(line.words[3]) / std::max(count - 1, 1.0);
    if (due - (TheClock().unscaledTime - since_) > Host::kFrame / 2) return Outcome::Again;
    const Pixels picture = Capture();
    film_.push_back(picture.Scaled(picture.width / kSmaller, picture.height / kSmaller));
    if (taken + 1 < count) return Outcome::Again;
    Save(SideBySide(std::exchange(film_, {})), line.words[1]);
    return Outcome::Done;
}

PlayScript::Outcome PlayScript::Record(const Line& line) {
    if (!TheSound().Record(line.words[1])) throw Wrong("could not be written");
    return Outcome::Done;
}

PlayScript::Outcome PlayScript::Expect(const Line& line) {
    const std::string &where = line.words[1], &what = line.words[2];
    if (where == "log") {
        ExpectInJournal(std::span(line.words).subspan(2));
    } else if (where == "text" && line.words.size() == 3) {
        if (!IsSeen(what)) throw Wrong(WhatIsSeen());
    } else if (where == "error" && line.words.size() == 3) {
        const auto isIt = [&](const std::string& entry) { return IsError(entry) && entry.find(what) != entry.npos; };
        if (std::ranges::none_of(TheJournal().Lines(), isIt)) throw Wrong("no such error");
    } else if (where == "value" && line.words.size() == 5) {
        const std::string value = MemberText(what, line.words[3]);
        if (!SameValue(value, line.words[4])) throw Wrong("it is " + value);
    } else if (where == "no") {
        const std::string& name = line.words.back();
        const bool isThere = line.words.size() == 3 ? IsActiveInWorld(name)
                             : what == "log"        ? TheJournal().Has(name)
                                                    : IsSeen(name);
        if (isThere) throw Wrong("but there is");
    } else {
        throw Wrong("expect text, log, value, error or no");
    }
    return Outcome::Done;
}

PlayScript::Outcome PlayScript::Set(const Line& line) {
    host_.Set(line.words[1], line.words[2]);
    if (line.words[1].starts_with("phone.")) host_.KeepSetting(line.words[1], line.words[2]);
    return Outcome::Done;
}

PlayScript::Outcome PlayScript::Do(const Line& line) {
    std::optional<ScriptWait>& wait = PendingScriptWait();
    if (!wait) FindScriptCommand(line.words[1])(std::span(line.words).subspan(2));
    if (wait && !wait->done()) return AskAgain(wait->seconds, wait->why);
    wait.reset();
    std::vector<Line> more;
    for (const std::string& text : std::exchange(PendingScriptLines(), {})) {
        if (!Find(more.emplace_back(line.number, Words(text)))) throw Wrong("not a command: " + text);
    }
    lines_.insert(lines_.begin() + static_cast<std::ptrdiff_t>(next_) + 1, more.begin(), more.end());
    return Outcome::Done;
}

PlayScript::Outcome PlayScript::Swipe(const Line& line) {
    const FingerSource finger{FingerSource::Is::Script, -1};
    const Vec2 from = Place(line.words[1], line.words[2]), to = Place(line.words[3], line.words[4]);
    const double part = (TheClock().unscaledTime - since_) / std::max(Number(line.words[5]), Host::kFrame);
    if (part == 0) TheInput().ReportDown(finger, from);
    else TheInput().ReportMove(finger, glm::mix(from, to, static_cast<float>(std::min(part, 1.0))));
    if (part < 1) return Outcome::Again;
    TheInput().ReportUp(finger);
    frames_ = 2;
    return Outcome::Done;
}

PlayScript::Outcome PlayScript::TypeIn(const Line& line) {
    TheInput().ReportText(line.words[1]);
    frames_ = 1;
    return Outcome::Done;
}

PlayScript::Outcome PlayScript::Allow(const Line& line) {
    if (line.words[1] != "error") throw Wrong("only an error can be allowed");
    return Outcome::Done;
}

PlayScript::Outcome PlayScript::Pause(const Line& line) {
    host_.PauseFor(SpanSeconds(line.words[1]));
    frames_ = 1;
    return Outcome::Done;
}

PlayScript::Outcome PlayScript::Sleep(const Line& line) {
    host_.SleepFor(SpanSeconds(line.words[1]));
    frames_ = 1;
    return Outcome::Done;
}

PlayScript::Outcome PlayScript::Focus(const Line& line) {
    if (line.words[1] == "lost") TheApp().focusLost();
    else if (line.words[1] != "back") throw Wrong("the focus is lost or back");
    frames_ = 1;
    return Outcome::Done;
}

PlayScript::Outcome PlayScript::Frames(const Line& line) {
    const double rate = Number(line.words[1]);
    if (rate <= 0) throw Wrong("frames take time");
    host_.SetFrames(1 / rate);
    return Outcome::Done;
}

PlayScript::Outcome PlayScript::Hitch(const Line& line) {
    std::vector<double> seconds;
    for (const std::string& word : std::span(line.words).subspan(1)) seconds.push_back(Number(word));
    host_.Hitch(std::move(seconds));
    return Outcome::Done;
}

PlayScript::Outcome PlayScript::Calendar(const Line& line) {
    const double seconds = SpanSeconds(line.words[1]);
    host_.TurnCalendar(seconds);
    calendarOff_ += seconds;  // how far the phone's clock is off; the servers still tell the right time
    const std::string ahead = std::to_string(-calendarOff_);
    TheSettings().Set("servers.clock_ahead", ahead);
    host_.KeepSetting("servers.clock_ahead", ahead);
    return Outcome::Done;
}

PlayScript::Outcome PlayScript::Restart(const Line&) {
    host_.Restart();
    linesRead_ = linesChecked_ = 0;
    return Outcome::Done;
}

PlayScript::Outcome PlayScript::Kill(const Line& line) {
    TheFileWriter().SealBut("");  // what the frames so far have written is all that the next run will find
    return Restart(line);
}

PlayScript::Outcome PlayScript::Seed(const Line& line) {
    TheRandom().Seed(static_cast<std::uint64_t>(Number(line.words[1])));
    return Outcome::Done;
}

PlayScript::Outcome PlayScript::Quit(const Line&) {
    next_ = lines_.size();
    TheApp().Quit();
    return Outcome::Done;
}

}  // namespace engine
