/*
 * Gathers the helpers of the content client: addresses from the settings, a log that can be
 * switched off, a stopwatch that can be paused, and functions for URLs, codes, masking and
 * callbacks. Most keep no state; the log's switch is shared by all callers, and each stopwatch has
 * its own time.
 */
#include "game/content/Utils.h"

#include <random>

#include "engine/base/DateTime.h"
#include "engine/base/text/Text.h"
#include "engine/files/DataFolder.h"
#include "engine/files/Settings.h"
#include "engine/host/Device.h"
#include "engine/web/HostMap.h"
#include "game/content/ZrmSDK.h"
#include "game/sdk/Digests.h"

namespace game::zrm {
namespace {

struct Debugging {
    bool isOn = true;
};
const engine::PerRun<Debugging> debugging;

// The empty name stands for the default address. GetDataSet takes the first match, so the order
// counts when two addresses share a host.
constexpr std::string_view kEnvironments[] = {"", "staging", "qc", "dev"};

}  // namespace

std::string ZrmConstant::API_BASE_URL(std::string_view environment) {
    // The name becomes part of the setting's key: "qc" reads "content.api_qc".
    return engine::TheSettings().Text(environment.empty() ? "content.api" : "content.api_" + std::string(environment));
}
std::string ZrmConstant::BACKUP_CDN_DOWNLOAD_BASE_URL() { return engine::TheSettings().Text("content.backup_media"); }

void ZrmDebug::SetDebuggable(bool debuggable) { debugging->isOn = debuggable; }
bool ZrmDebug::IsDebuggable() { return debugging->isOn; }
void ZrmDebug::Log(const std::string& message) {
    if (IsDebuggable()) engine::Log("[ZrmSDK] " + message);
}
void ZrmDebug::Warning(const std::string& message) {
    if (IsDebuggable()) engine::LogWarning("[ZrmSDK] <color=#CD6600>[WARNING]</color> " + message);
}
void ZrmDebug::Error(const std::string& message) {
    if (IsDebuggable()) engine::LogWarning("[ZrmSDK] <color=#C0392B>[ERROR]</color> " + message);
}

void CustomizedStopWatch::Start() {
    // A second Start while running keeps the first starting point, so no time is lost.
    if (!since_) since_ = engine::TheClock().Real();
}
void CustomizedStopWatch::Stop() {
    // The sum must be taken before since_ is reset, or the current stretch would be lost. Start at
    // 10, Stop at 14, Start at 20 and a reading at 21 give 5 seconds; a second Stop adds nothing.
    before_ = ElapsedTime();
    since_.reset();
}
double CustomizedStopWatch::ElapsedTime() const { return before_ + (since_ ? engine::TheClock().Real() - *since_ : 0); }

std::string Utils::ToSavablePath(std::string_view fileName) { return engine::TheDataFolder().PathOf(fileName); }
bool Utils::IsInternetReachable() { return engine::TheDevice().network != engine::Network::None; }
std::int64_t Utils::NowMilliseconds() {
    return (engine::DateTime::UtcNow() - engine::DateTime::FromUnix(0)).ticks / 10'000;
}

std::string Utils::GetHost(std::string_view url) {
    const std::string_view host = engine::HostOf(url);
    // Cuts off a port, so addresses that differ only in it count as the same host.
    return std::string(host.substr(0, host.find(':')));
}
std::string Utils::GetCDNInformation(std::string_view url) {
    const std::string host = GetHost(url);
    return host.empty() ? "" : std::string(url.substr(0, url.find("://") + 3)) + host;
}
std::string Utils::GetFileExtension(std::string_view path) {
    const std::size_t dot = path.rfind('.');
    // A name that only begins with a dot has no extension, while "a.tar.gz" gives "gz".
    return dot == path.npos || dot == 0 ? "" : std::string(path.substr(dot + 1));
}
std::string Utils::AddQuery(std::string url, std::string_view key, std::string_view value) {
    if (key.empty() || value.empty()) return url;
    // The first parameter follows a question mark, later ones an ampersand, so calls can be
    // chained.
    const char* joint = url.find('?') == url.npos ? "?" : "&";
    return url + joint + engine::EscapeUrl(key) + "=" + engine::EscapeUrl(value);
}
bool Utils::IsValidEndpoint(std::string_view endpoint) {
    // The whole address must equal one of the settings. An empty endpoint is refused beforehand,
    // so it cannot match a setting that is empty.
    return !endpoint.empty() && std::ranges::count(kEnvironments, endpoint, &ZrmConstant::API_BASE_URL) > 0;
}
std::string Utils::GetDataSet(std::string_view endpoint) {
    for (const std::string_view environment : kEnvironments) {
        // Only hosts are compared, so path and port do not matter; a host that matches none falls
        // to the dev name below.
        if (GetHost(ZrmConstant::API_BASE_URL(environment)) != GetHost(endpoint)) continue;
        return environment.empty() ? "ms-kwd" : "ms-kwd-" + std::string(environment);
    }
    return "ms-kwd-dev";
}

std::string Utils::GetHashSHA(std::string_view text) {
    return text.empty() ? "" : engine::ToUpper(ToHexString(Sha256(text)));
}

std::string Utils::RandomCode(int numOfPair) {
    std::random_device chance;  // not the game's: a log line must not change what happens next
    const auto letter = [&] { return static_cast<char>('A' + chance() % 26); };
    const auto digit = [&] { return static_cast<char>('0' + chance() % 10); };
    // One pair is a case of its own, because the loop below would give two letters.
    if (numOfPair == 1) return {letter(), digit()};
    std::string code;
    // Letters and digits alternate in twos: places 0 and 1 are letters, 2 and 3 digits, 4 and 5
    // letters again, so three pairs look like "AB12CD".
    for (int i = 0; i < 2 * numOfPair; ++i) code += i / 2 % 2 == 0 ? letter() : digit();
    return code;
}

std::string Utils::MaskingString(const std::string& text, int firstShowedCount, int lastShowedCount) {
    const auto first = static_cast<std::size_t>(std::max(firstShowedCount, 0));
    const auto last = static_cast<std::size_t>(std::max(lastShowedCount, 0));
    // The ends are shown only if more than four characters stay hidden: "abcdefghijkl" with 2 and
    // 2 gives "ab****kl".
    if (first + last > 0 && first + last + 4 < text.size()) {
        return text.substr(0, first) + "****" + text.substr(text.size() - last);
    }
    const std::string head = text.substr(0, text.size() > 4 ? 4 : 1);
    // Below 11 characters the mask keeps the text's length: "abcdef" gives "abcd**" and "abc"
    // gives "a**". Longer texts get four stars, which hides their length, and an empty one gives
    // just the stars.
    return head + std::string(!head.empty() && text.size() < 11 ? text.size() - head.size() : 4, '*');
}

// Judges by the first three lines, skipping blank ones. Each must have a comma, and their counts
// may differ from the first line's by one at most: 4, 5, 3 means commas, 4, 6 means tabs. No lines
// at all give Comma, but only blank ones give Tab.
Delimiter Utils::GetDelimiter(std::span<const std::string> lines) {
    if (lines.empty()) return Delimiter::Comma;
    std::optional<std::ptrdiff_t> reference;
    for (const std::string& line : lines.first(std::min<std::size_t>(lines.size(), 3))) {
        if (engine::Trim(line).empty()) continue;
        const std::ptrdiff_t commas = std::ranges::count(line, ',');
        if (!reference) reference = commas;
        if (commas == 0 || std::abs(commas - *reference) > 1) return Delimiter::Tab;
    }
    return reference ? Delimiter::Comma : Delimiter::Tab;
}

// An empty function throws when called, which is caught and logged like an error of the game.
// Exceptions not derived from std::exception pass through.
void Utils::InvokeCallback(const std::function<void()>& callback) {
    try {
        callback();
    } catch (const std::exception& error) {
        engine::LogError(std::string("Your Game has an error, please check it: ") + error.what());
    }
}

}  // namespace game::zrm
