#include "game/devtools/console/GMLogger.h"

#include <cxxabi.h>
#include <fmt/format.h>

#include "engine/base/DateTime.h"
#include "engine/base/PerRun.h"
#include "engine/base/text/Pattern.h"

namespace game {
namespace {

constexpr const char* kNames[] = {"DEBUG", "INFO", "WARN", "ERROR", "FATAL"};

const engine::Pattern& Calls() {
    static const engine::Pattern pattern(
        R"re((?m)(\s\s(at)\s)?((?P<class>(\w|\d|\.)+):)?(?P<func>(\w|\d|\.)+)\s?(?P<param>\([\w\d&,\.\s\[\]]*\))?\s)re"
        R"re((?P<adress>\[0x(\d|\w)+\]\s)?\(?(at|in)\s(?P<file>(\w|\d|/|\.|\\|:)+):(?P<line>\d+)\)?\s?\r?\n?)re");
    return pattern;
}

// "void game::Shop::Open()": the class, and the function in it.
std::pair<std::string, std::string> Parts(const std::string& function) {
    const std::string name = function.substr(0, function.find('('));
    const std::string path = name.substr(name.rfind(' ') + 1);
    const std::size_t last = path.rfind("::");
    if (last == path.npos) return {"", path};
    const std::size_t before = path.rfind("::", last - 1);
    const std::size_t from = before == path.npos ? 0 : before + 2;
    return {path.substr(from, last - from), path.substr(last + 2)};
}

std::string NameOf(const std::exception& e) {
    const std::unique_ptr<char, decltype(&std::free)> name(
        abi::__cxa_demangle(typeid(e).name(), nullptr, nullptr, nullptr), &std::free);
    return name ? name.get() : typeid(e).name();
}

}  // namespace

GMLogger::Settings& GMLogger::TheSettings() {
    static engine::PerRun<Settings> settings;
    return *settings;
}
GMLogger& GMLogger::current() {
    thread_local GMLogger logger;
    return logger;
}

void GMLogger::Debug(const std::string& text, const std::string& group, Here here) const {
    Log(LogType::Debug, text, group, here);
}
void GMLogger::Info(const std::string& text, const std::string& group, Here here) const {
    Log(LogType::Info, text, group, here);
}
void GMLogger::Warn(const std::string& text, Here here) const { Log(LogType::Warn, text, {}, here); }
void GMLogger::Error(const std::string& text, Here here) const { Log(LogType::Error, text, {}, here); }
void GMLogger::Fatal(const std::string& text, Here here) const { Log(LogType::Fatal, text, {}, here); }
void GMLogger::Exception(const std::string& text, const std::exception& e, Here here) const {
    Record(LogType::Error, fmt::format("{}\n{}: {}\n", text, NameOf(e), e.what()), {}, here);
}

void GMLogger::Log(LogType type, const std::string& text, const std::string& group, Here here) const {
    if (TheSettings().enabled[static_cast<std::size_t>(type)]) Record(type, text, group, here);
}
void GMLogger::Record(LogType type, const std::string& text, const std::string& group, Here here) const {
    const Settings& settings = TheSettings();
    if (settings.logProviders.empty()) return;
    static std::mutex door;  // receivers hear one record at a time
    const std::scoped_lock lock(door);
    const auto [className, function] = Parts(here.function_name());
    std::string sender = sender_, meta, callStack;
    if (settings.logFormat & Sender) meta = sender = fmt::format("[{}] ", sender.empty() ? className : sender);
    if (settings.logFormat & Type) meta += std::string(kNames[static_cast<int>(type)]) + ", ";
    if (settings.logFormat & DateTime) meta += engine::DateTime::Now().ToText(settings.dateTimeFormat) + " ";
    if (settings.stackTrace) {
        callStack = fmt::format("$@{}:{} (at {}:{})\n", className, function, here.file_name(), here.line());
    }
    for (ILogProvider* receiver : settings.logProviders) receiver->Log(type, sender, group, text, meta, callStack);
}

std::string GMLogger::FormatCallstack(const std::string& text) {
    std::string marked;
    const char* from = text.data();
    for (const engine::PatternMatch& call : Calls().FindAll(text)) {
        const char* begin = call[0].data();
        if (begin > from) marked += "$" + std::string(from, begin);
        marked += "$@" + std::string(call[0]);
        from = begin + call[0].size();
    }
    return marked.empty() ? text : marked;
}
std::pair<std::string, std::string> GMLogger::BreakMessageAndFormatCallstack(const std::string& text) {
    const auto first = Calls().Find(text);
    if (!first) return {text, ""};
    const auto at = static_cast<std::size_t>((*first)[0].data() - text.data());
    return {text.substr(0, at), FormatCallstack(text.substr(at))};
}

}  // namespace game
