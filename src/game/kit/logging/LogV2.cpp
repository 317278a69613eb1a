/*
 * Prints tagged lines through the engine's log if their tag is enabled, then tells the listeners.
 * The logging methods meet in Print, which filters, picks the engine's level and lets GetLog add
 * the coloured tag. Tags, colours and collected lines share one state that lasts for a run. Init
 * settles which tags are enabled; before it Print filters nothing and LogAppend ignores its lines.
 */
#include "game/kit/logging/LogV2.h"

#include <fmt/format.h>

#include "engine/base/Log.h"
#include "engine/base/PerRun.h"
#include "engine/base/text/Text.h"
#include "engine/files/Preferences.h"

namespace game {
namespace {

// A least width, not a limit: "[songs]" has 7 characters and gets 13 spaces, while a longer tag is
// printed whole.
constexpr std::size_t kTagLength = 20;

struct State {
    std::string preference = "debug2";
    std::vector<std::string> tags;
    std::vector<std::string> colors = {"#0000ffff", "#a52a2aff", "#ff00ffff", "#008000ff", "#800000ff", "#008080ff"};
    // Null until the first LogAppend, which is how LogEnd knows that nothing was ever collected.
    std::optional<std::string> collected;
    bool initialized = false;
    engine::Event<LogType, std::string_view, std::string_view> printed;
};
engine::PerRun<State> state;

void Print(LogType type, std::string_view tag, std::string_view message, bool verbose) {
    if (state->initialized && !verbose && !LogV2::CheckTag(tag)) return;
    // Assert and Exception go to the engine as errors, but listeners still get the type itself.
    const engine::LogLevel level = type == LogType::Log       ? engine::LogLevel::Info
                                   : type == LogType::Warning ? engine::LogLevel::Warning
                                                              : engine::LogLevel::Error;
    engine::Log(LogV2::GetLog(tag, message), level);
    state->printed(type, tag, message);
}

}  // namespace

void LogV2::Init(std::optional<std::vector<std::string>> tags, bool showAllDefault) {
    // Tags in the preferences win over the given ones. Given tags are written back only with
    // showAllDefault. The key is read here, so SetLogV2Prefs has to come before Init to matter for
    // it.
    if (engine::ThePreferences().Has(state->preference)) state->tags = LoadTagHashFromPlayerPrefs();
    else if (showAllDefault && tags) SetTagHash(std::move(tags));
    else state->tags = std::move(tags).value_or(std::vector<std::string>());
    state->initialized = true;
}
bool LogV2::IsInited() { return state->initialized; }
void LogV2::SetLogV2Prefs(std::string preference) { state->preference = std::move(preference); }

const std::vector<std::string>& LogV2::GetListTagHash() { return state->tags; }
// Null counts as an empty list. The tags are stored joined, as in "songs:shop", so a tag must not
// contain a colon or it comes back as two.
void LogV2::SetTagHash(std::optional<std::vector<std::string>> tags) {
    state->tags = std::move(tags).value_or(std::vector<std::string>());
    engine::ThePreferences().SetText(state->preference, engine::Join(state->tags, ":"));
    engine::ThePreferences().Save();
}
std::vector<std::string> LogV2::LoadTagHashFromPlayerPrefs() {
    return engine::Split(engine::ThePreferences().Text(state->preference), ":");
}
bool LogV2::CheckTag(std::string_view tag) {
    return std::find(state->tags.begin(), state->tags.end(), tag) != state->tags.end();
}

void LogV2::Log(std::string_view tag, std::string_view message, bool verbose) {
    Print(LogType::Log, tag, message, verbose);
}
void LogV2::LogWarning(std::string_view tag, std::string_view message, bool verbose) {
    Print(LogType::Warning, tag, message, verbose);
}
void LogV2::LogError(std::string_view tag, std::string_view message, bool verbose) {
    Print(LogType::Error, tag, message, verbose);
}
void LogV2::LogException(std::string_view tag, const std::exception& error, bool verbose) {
    Print(LogType::Exception, tag, error.what(), verbose);
}

void LogV2::LogAppend(std::string_view line, bool endLine) {
    if (!state->initialized) return;
    if (!state->collected) state->collected.emplace();
    state->collected->append(line).append(endLine ? "\n\n" : "\n");
}
void LogV2::LogEnd(LogType type, std::string_view tag, bool verbose) {
    if (!state->collected) return;
    // The text is taken out before printing, so lines that a listener appends meanwhile belong to
    // the next entry.
    const std::string lines = std::exchange(*state->collected, {}) + "\n\n\n";
    if (type == LogType::Log || type == LogType::Warning || type == LogType::Error) Print(type, tag, lines, verbose);
}

std::string LogV2::GetLog(std::string_view tag, std::string_view message) {
    // The tag's place in the list picks its colour, so reordering the tags recolours them. A tag
    // that is not enabled gets -1.
    const auto place = std::find(state->tags.begin(), state->tags.end(), tag);
    const int index = place == state->tags.end() ? -1 : static_cast<int>(place - state->tags.begin());
    return fmt::format("<b><color={}>{}</color></b>{}", GetColorTag(index), GetTag(tag), message);
}
std::string LogV2::GetTag(std::string_view tag) { return fmt::format("{:<{}}", fmt::format("[{}]", tag), kTagLength); }
// Negative indices take the first colour before the cast, which would turn them into huge numbers.
// Others wrap round: with six colours, index 7 gives colour 1.
std::string LogV2::GetColorTag(int index) {
    return state->colors[index < 0 ? 0 : static_cast<std::size_t>(index) % state->colors.size()];
}
void LogV2::AddLogColor(std::string color) { state->colors.push_back(std::move(color)); }

engine::Event<LogType, std::string_view, std::string_view>& LogV2::OnLogCallback() { return state->printed; }

}  // namespace game
