#pragma once
#include "engine/base/Prelude.h"

namespace engine {

// Which hosts are stood in for: by a local folder that holds their files, by another server, or by the program's own
// ("built-in" or "loopback"). Settings say so, too: web.hosts.cdn.example, with the same kinds of target.
class HostMap {
public:
    struct Place {
        enum class Kind : std::uint8_t { Unmapped, Mapped, BuiltIn, Loopback };
        std::string url;                  // of the program's own servers only the path and the query
        std::optional<std::string> file;  // when it is a local one; empty for a name that leaves its folder
        Kind kind = Kind::Unmapped;
    };
    void Set(std::string host, std::string target);  // "cdn.example" to "/srv/files" or "http://127.0.0.1:8080"
    Place Find(const std::string& url) const;        // http and https alike
    // What comes from the web may name a file, too. Only those of the data folder are given out, and what the player
    // has chosen: a file, or all below a folder.
    void AllowFile(const std::string& path);
    bool MayRead(const std::string& path) const;

private:
    std::string TargetOf(const std::string& host) const;  // empty when it is itself
    std::map<std::string, std::string> targets_;
    std::set<std::string> allowed_;
};

std::string_view HostOf(std::string_view url);   // with its port
std::string WithoutQuery(std::string_view url);  // for logs: a query may hold keys
std::string EscapeUrl(std::string_view text);
std::string UnescapeUrl(std::string_view text);

}  // namespace engine
