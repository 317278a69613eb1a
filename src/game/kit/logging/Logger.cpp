/*
 * Turns log calls, and on request the lines of the engine's log, into records for the listeners of
 * onLog. The level methods go through Log, which notes the caller's place, to LogWithStackTrace,
 * which raises the event. LoggerData is the receiving side: it keeps the full list of records and
 * derives from it a filtered list with counts per type, which is rebuilt whenever the mask
 * changes.
 */
#include "game/kit/logging/Logger.h"

#include <filesystem>

#include "engine/base/Log.h"
#include "engine/base/PerRun.h"
#include "engine/base/text/Format.h"
#include "game/kit/utilities/Contains.h"

namespace game {
namespace {

constexpr engine::Color kPalette[] = {
    {0.196f, 0.804f, 0.196f}, {0, 1, 1},    {1, 0, 1},      {1, 0.75f, 0.8f}, {0, 1, 0}, {1, 0.41f, 0.71f},
    {1, 0.9216f, 0.0157f},    {1, 0.4f, 0}, {1, 0.647f, 0}, {1, 0.08f, 0.71f}};

// Listens to the engine's log for as long as it lives.
struct Tap {
    // The subscription holds this object's address, so a Tap must not be copied or moved; emplace
    // builds it in place.
    Tap() { engine::LogEvent() += {this, &Tap::OnDebugLog}; }
    ~Tap() { engine::LogEvent() -= {this, &Tap::OnDebugLog}; }
    void OnDebugLog(const engine::LogLine& line) {
        // Indexed by the engine's level, so the order must match the numbering of that enum.
        constexpr LogType kTypes[] = {LogType::Log, LogType::Warning, LogType::Error};
        Logger::LogWithStackTrace(line.text, Logger::CategoryNameDefault, kTypes[static_cast<int>(line.level)], "");
    }
};
engine::PerRun<std::optional<Tap>> tap;

}  // namespace

engine::Event<const LogMessage&>& Logger::onLog() {
    static engine::PerRun<engine::Event<const LogMessage&>> event;
    return *event;
}

// The default for `here` is evaluated where the call is written. Wrappers must therefore pass
// theirs on, or the record would name the wrapper. The trace ends like "(at Songs.cpp:42)",
// without the directory.
void Logger::Log(std::string msg, std::string categoryName, LogType logType, Here here) {
    const std::string file = std::filesystem::path(here.file_name()).filename();
    LogWithStackTrace(std::move(msg), std::move(categoryName), logType,
                      engine::Format("{0} (at {1}:{2})", here.function_name(), file, here.line()));
}

void Logger::LogWithStackTrace(std::string msg, std::string categoryName, LogType logType, std::string stackTrace) {
    onLog()({engine::DateTime::Now(), std::move(categoryName), std::move(msg), logType, std::move(stackTrace)});
}

void Logger::Info(std::string msg, std::string categoryName, Here here) {
    Log(std::move(msg), std::move(categoryName), LogType::Log, here);
}
void Logger::Warning(std::string msg, std::string categoryName, Here here) {
    Log(std::move(msg), std::move(categoryName), LogType::Warning, here);
}
void Logger::Error(std::string msg, std::string categoryName, Here here) {
    Log(std::move(msg), std::move(categoryName), LogType::Error, here);
}
void Logger::Assert(std::string msg, std::string categoryName, Here here) {
    Log(std::move(msg), std::move(categoryName), LogType::Assert, here);
}
void Logger::Exception(std::string msg, std::string categoryName, Here here) {
    Log(std::move(msg), std::move(categoryName), LogType::Exception, here);
}
void Logger::Network_Warning(std::string msg, Here here) { Warning(std::move(msg), LogCat::Network, here); }
void Logger::Network_Error(std::string msg, Here here) { Error(std::move(msg), LogCat::Network, here); }
void Logger::HandlerLog(std::string msg, Here here) { Info(std::move(msg), "MsgHandler", here); }

bool Logger::EnableDebugLog() { return tap->has_value(); }

// Switching on twice keeps the present Tap, as emplace would end it and subscribe anew.
void Logger::SetEnableDebugLog(bool on) {
    if (!on) tap->reset();
    else if (!EnableDebugLog()) tap->emplace();
}

void LoggerData::Log(LogMessage message) { File(LogMessages.emplace_back(std::move(message))); }

// Walks a copy of the list, since Log would make the vector grow under the loop if `other` were
// this object.
void LoggerData::Copy(const LoggerData& other) {
    for (LogMessage& message : std::vector(other.LogMessages)) Log(std::move(message));
}

// Applying the mask again with no records left empties the filtered list and the counts. Category
// names stay, so each keeps its bit.
void LoggerData::Clear() {
    LogMessages.clear();
    SetCurrentCategoryMask(mask_);
    ColorIndex = 0;
}

void LoggerData::SetCurrentCategoryMask(int mask) {
    mask_ = mask;
    LogMessagesMasked.clear();
    counts_ = {};
    for (const LogMessage& message : LogMessages) File(message);
}

// Mask 5, binary 101, passes categories 0 and 2. Bits repeat after 32 names, so category 32 shares
// bit 0.
bool LoggerData::IsMasked(const LogMessage& message) const {
    const auto place = std::ranges::find(names_, message.CategoryName) - names_.begin();
    return (static_cast<unsigned>(mask_) >> place % 32 & 1) != 0;
}

engine::Color LoggerData::GetCategoryColor(const std::string& name) const {
    const auto found = CategoryColors.find(name);
    return found == CategoryColors.end() ? engine::Color{0, 0, 0, 1} : found->second;
}

// The name has to be listed before IsMasked looks for its bit. A colour set beforehand by
// SetCategoryColor is kept and uses up no palette entry; after ten palette colours the first comes
// again.
void LoggerData::File(const LogMessage& message) {
    const std::string& name = message.CategoryName;
    if (!CategoryColors.contains(name)) {
        CategoryColors[name] =
            name == Logger::CategoryNameDefault ? engine::Color() : kPalette[ColorIndex++ % std::size(kPalette)];
    }
    if (!Contains(names_, name)) names_.push_back(name);
    if (!IsMasked(message)) return;
    LogMessagesMasked.push_back(message);
    // The type's number is the index, so the array needs a place for each value of LogType.
    ++counts_.at(static_cast<std::size_t>(message.LogType));
}

}  // namespace game
