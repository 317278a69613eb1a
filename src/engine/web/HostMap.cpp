/*
 * Decides where an address leads. Find takes the host out of the URL, looks for its target in what
 * Set stored and then in the settings, and returns a file, another server's address or one of the
 * program's own servers. Addresses of files skip the targets and must pass MayRead instead. The
 * free functions take addresses apart, escape them, and shorten them for logs.
 */
#include "engine/web/HostMap.h"

#include <filesystem>

#include "engine/files/DataFolder.h"
#include "engine/files/Settings.h"

namespace engine {
namespace {
std::string Lower(std::string text) {
    // Only ASCII letters change, whatever the locale.
    for (char& c : text) c = static_cast<char>(c >= 'A' && c <= 'Z' ? c + 32 : c);
    return text;
}
bool Unreserved(char c) {
    return (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z') || (c >= '0' && c <= '9') ||
           std::string_view("-._~").find(c) != std::string_view::npos;
}
int Digit(char c) {
    if (c >= '0' && c <= '9') return c - '0';
    // Setting this bit turns 'A' to 'F' into small letters. What is no hex digit gives -1.
    c |= 32;
    return c >= 'a' && c <= 'f' ? c - 'a' + 10 : -1;
}
// The file behind a path of a URL; empty when it would lie outside of the folder.
std::string FileIn(const std::string& folder, std::string_view path) {
    // The query is cut off before unescaping, so an escaped question mark stays part of the name.
    const std::string name = UnescapeUrl(path.substr(0, path.find_first_of("?#")));
    // Checked after unescaping, so "/a/%2e%2e/b" is refused like "/a/../b". The added slashes
    // catch ".." at either end too, while "a..b" passes.
    if (name.find('\0') != std::string::npos || ("/" + name + "/").find("/../") != std::string::npos) return "";
    return folder + name;
}
}  // namespace

std::string_view HostOf(std::string_view url) {
    const std::size_t host = url.find("://");
    if (host == url.npos) return {};
    url.remove_prefix(host + 3);
    return url.substr(0, url.find_first_of("/?#"));
}
std::string WithoutQuery(std::string_view url) {
    const std::string secret = TheSettings().Text("web.secret_path");  // what follows it in an address is a key
    // An empty text would be found at 0 in any address, hence the check.
    const std::size_t at = secret.empty() ? url.npos : url.find(secret);
    if (at != url.npos) return std::string(url.substr(0, at)) + secret + "***";
    return std::string(url.substr(0, url.find_first_of("?#")));
}

std::string EscapeUrl(std::string_view text) {
    std::string out;
    for (const char c : text) {
        if (Unreserved(c)) {
            out += c;
            continue;
        }
        static constexpr char digits[] = "0123456789ABCDEF";
        // Unsigned, or bytes from 128 on could give a negative index. 0xE9 becomes "%E9": 14 is
        // 'E' and 9 is '9'.
        const auto byte = static_cast<unsigned char>(c);
        out += {'%', digits[byte >> 4], digits[byte & 15]};
    }
    return out;
}
std::string UnescapeUrl(std::string_view text) {
    std::string out;
    for (std::size_t i = 0; i < text.size(); ++i) {
        // An incomplete or wrong escape stays as it is: "100%" comes out unchanged. A plus sign is
        // not turned into a space.
        const bool escape = text[i] == '%' && i + 2 < text.size() && Digit(text[i + 1]) >= 0 && Digit(text[i + 2]) >= 0;
        out += escape ? static_cast<char>(Digit(text[i + 1]) * 16 + Digit(text[i + 2])) : text[i];
        if (escape) i += 2;
    }
    return out;
}

void HostMap::Set(std::string host, std::string target) { targets_[Lower(std::move(host))] = std::move(target); }

void HostMap::AllowFile(const std::string& path) {
    allowed_.insert(std::filesystem::path(path).lexically_normal().string());
}
bool HostMap::MayRead(const std::string& path) const {
    // Resolves ".." by the text alone, without looking at the disk, so that the comparison of
    // beginnings below holds.
    const std::string plain = std::filesystem::path(path).lexically_normal().string();
    const auto isIn = [&](std::string folder) {
        while (folder.ends_with('/')) folder.pop_back();
        // The next character must be a slash: "/data" covers "/data/x" but not "/database". A
        // folder of nothing but slashes has become empty and covers nothing.
        return !folder.empty() && plain.starts_with(folder) &&
               (plain.size() == folder.size() || plain[folder.size()] == '/');
    };
    return isIn(TheDataFolder().Path()) || std::ranges::any_of(allowed_, isIn);
}

HostMap::Place HostMap::Find(const std::string& url) const {
    constexpr std::string_view kFile = "file://";
    const std::size_t scheme = url.find("://");
    if (url.starts_with(kFile)) {
        std::string file = url.substr(kFile.size());  // as it stands
        // A refused file is present but empty, not missing, so that Web::Carry still handles it as
        // a local one.
        return {url, MayRead(file) ? std::move(file) : ""};
    }
    if (scheme == std::string::npos) return {url, {}};
    const std::size_t host = scheme + 3;
    const std::size_t path = std::min(url.find_first_of("/?#", host), url.size());
    const std::string name = Lower(url.substr(host, path - host));
    std::string target = TargetOf(name);
    // "cdn.example:8080" is looked up with its port first, then as "cdn.example". One port can
    // thus have its own target.
    if (target.empty()) target = TargetOf(name.substr(0, name.rfind(':')));
    if (target.empty()) return {url, {}};
    while (target.ends_with('/')) target.pop_back();
    const std::string_view rest = std::string_view(url).substr(path);
    if (target == "built-in") return {std::string(rest), {}, Place::Kind::BuiltIn};
    if (target == "loopback") return {std::string(rest), {}, Place::Kind::Loopback};
    if (target.find("://") != std::string::npos) return {target + std::string(rest), {}, Place::Kind::Mapped};
    return {url, FileIn(target, rest)};
}
// What Set stored wins over the settings.
std::string HostMap::TargetOf(const std::string& host) const {
    const auto set = targets_.find(host);
    return set == targets_.end() ? TheSettings().Text("web.hosts." + host) : set->second;
}

}  // namespace engine
