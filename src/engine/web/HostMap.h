#pragma once
#include "engine/base/Prelude.h"

namespace engine {

// Which hosts are stood in for: by a local folder that holds their files, or by another server. Settings say so, too:
// web.hosts.cdn.example, with the same two kinds of target.
class HostMap {
public:
    struct Place {
        std::string url;
        std::optional<std::string> file;  // when it is a local one; empty for a name that leaves its folder
    };
    void Set(std::string host, std::string target);  // "cdn.example" to "/srv/files" or "http://127.0.0.1:8080"
    Place Find(const std::string& url) const;        // http and https alike

private:
    std::string TargetOf(const std::string& host) const;  // empty when it is itself
    std::map<std::string, std::string> targets_;
};

std::string EscapeUrl(std::string_view text);
std::string UnescapeUrl(std::string_view text);

}  // namespace engine
