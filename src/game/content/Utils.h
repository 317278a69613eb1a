#pragma once
// Small things that all parts of the content client use.
#include "engine/base/Prelude.h"

namespace game::zrm {

enum class Delimiter : int;

// The addresses are settings.
struct ZrmConstant {
    static constexpr int SONG_PER_PAGE = 50, ARTIST_PER_PAGE = 50;
    static constexpr const char* EMBEDDED_MUSIC_FOLDER_NAME = "EmbeddedMusicFiles";  // a folder of the resources
    static constexpr const char* DOWNLOAD_FOLDER_NAME = "content";                   // a folder of the data folder
    static std::string API_BASE_URL(std::string_view environment = {});              // or "staging", "qc", "dev"
    static std::string BACKUP_CDN_DOWNLOAD_BASE_URL();
};

// The client's own log, which the game switches off. Its errors are warnings to the engine: all of them are handled.
struct ZrmDebug {
    static void SetDebuggable(bool debuggable);
    static bool IsDebuggable();
    static void Log(const std::string& message);
    static void Warning(const std::string& message);
    static void Error(const std::string& message);
};

// Real time without that spent in the background.
class CustomizedStopWatch {
public:
    void Start();
    void Stop();
    double ElapsedTime() const;  // seconds

private:
    double before_ = 0;
    std::optional<double> since_;
};

struct Utils {
    static std::string ToSavablePath(std::string_view fileName);  // within the data folder
    static bool IsInternetReachable();
    static std::int64_t NowMilliseconds();  // since 1970

    static std::string GetHost(std::string_view url);
    static std::string GetCDNInformation(std::string_view url);  // scheme and host
    static std::string GetFileExtension(std::string_view path);
    // An empty value adds nothing.
    static std::string AddQuery(std::string url, std::string_view key, std::string_view value);
    static bool IsValidEndpoint(std::string_view endpoint);
    static std::string GetDataSet(std::string_view endpoint);  // telemetry's name for the server of that address

    static std::string GetHashSHA(std::string_view text);  // SHA-256 in capitals; empty for an empty text
    static std::string RandomCode(int numOfPair);          // "A1"; "AB12" for two
    static std::string MaskingString(const std::string& text, int firstShowedCount, int lastShowedCount);
    static Delimiter GetDelimiter(std::span<const std::string> lines);

    // An error in the game's callback is logged and ends only that call.
    static void InvokeCallback(const std::function<void()>& callback);
};

}  // namespace game::zrm
