#pragma once
#include <mutex>
#include <source_location>

#include "engine/base/Prelude.h"

namespace game {

// Formats records for registered receivers, by levels that can be switched off. Without receivers it does nothing.
//
//     GMLogger::GetLogger("Shop").Warn("no prices");      // "[Shop] WARN, 27/12/26 07:30 "
class GMLogger {
public:
    enum class LogType : std::uint8_t { Debug, Info, Warn, Error, Fatal };
    enum LogFormat : std::uint8_t { Sender = 1, DateTime = 2, Type = 4 };  // parts of the meta text
    using Here = std::source_location;

    class ILogProvider {
    public:
        virtual ~ILogProvider() = default;
        virtual void Log(LogType type, const std::string& sender, const std::string& group, const std::string& message,
                         const std::string& meta, const std::string& callStack) = 0;
    };
    struct Settings {
        std::array<bool, 5> enabled{true, true, true, true, true};  // by type
        bool stackTrace = false;
        int logFormat = Sender | DateTime | Type;
        std::string dateTimeFormat = "dd/MM/yy hh:mm";
        std::vector<ILogProvider*> logProviders;
    };
    static Settings& TheSettings();

    static GMLogger GetLogger(std::string sender) { return GMLogger(std::move(sender)); }
    static GMLogger& current();  // of this thread, without a sender: the calling function's class is it

    void Debug(const std::string& text, const std::string& group = {}, Here here = Here::current()) const;
    void Info(const std::string& text, const std::string& group = {}, Here here = Here::current()) const;
    void Warn(const std::string& text, Here here = Here::current()) const;
    void Error(const std::string& text, Here here = Here::current()) const;
    void Fatal(const std::string& text, Here here = Here::current()) const;
    void Exception(const std::string& text, const std::exception& e, Here here = Here::current()) const;  // always

    // Marks each call of a stack with "$@" and what stands between them with "$".
    static std::string FormatCallstack(const std::string& text);
    // What stands before the first call, and the rest, marked.
    static std::pair<std::string, std::string> BreakMessageAndFormatCallstack(const std::string& text);

private:
    explicit GMLogger(std::string sender = {}) : sender_(std::move(sender)) {}
    void Log(LogType type, const std::string& text, const std::string& group, Here here) const;
    void Record(LogType type, const std::string& text, const std::string& group, Here here) const;
    std::string sender_;
};

}  // namespace game
