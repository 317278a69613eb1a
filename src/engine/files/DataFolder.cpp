/*
 * Chooses the folder of a run and turns names into paths within it, then passes reading, writing
 * and deleting on to TheFileWriter(). Open comes before Lock, because Lock takes the folder that
 * is set at that moment and has the writer finish there what an earlier run left. Methods that
 * look at the disk themselves, such as Files and SetAside, flush the writer first, since a write
 * may still be waiting in memory.
 */
#include "engine/files/DataFolder.h"

#include <fcntl.h>
#include <openssl/sha.h>
#include <sys/file.h>
#include <unistd.h>

#include <filesystem>

#include "engine/base/Log.h"
#include "engine/base/PerRun.h"
#include "engine/files/FileWriter.h"
#include "engine/files/Settings.h"

namespace engine {
namespace {

namespace fs = std::filesystem;
// In bytes. Linux file systems commonly allow 255, which leaves room for endings such as ".copy"
// or ".unreadable".
constexpr std::size_t kLongestPart = 200;

// The end is "~" and 24 hex digits, so 175 bytes of the name stay. The hash covers the whole part,
// which keeps long names with the same beginning apart.
std::string Shortened(std::string_view part) {
    unsigned char hash[SHA256_DIGEST_LENGTH];
    SHA256(reinterpret_cast<const unsigned char*>(part.data()), part.size(), hash);
    std::string end = "~";
    for (int i = 0; i < 12; ++i) {
        char hex[3];
        std::snprintf(hex, sizeof hex, "%02x", hash[i]);
        end += hex;
    }
    // Steps back while the first byte to be cut continues a UTF-8 letter. The part must be longer
    // than kLongestPart, or this would read past its end.
    std::size_t kept = kLongestPart - end.size();
    while (kept > 0 && (part[kept] & 0xC0) == 0x80) --kept;  // no half letters
    return std::string(part.substr(0, kept)) + end;
}

std::string UsualPlace() {
    const char* data = std::getenv("XDG_DATA_HOME");
    const char* home = std::getenv("HOME");
    // A relative XDG_DATA_HOME is ignored, as the XDG standard asks.
    if (data && *data == '/') return (fs::path(data) / kProgram).string();
    return ((home ? fs::path(home) : fs::temp_directory_path()) / ".local/share" / kProgram).string();
}

}  // namespace

// "../a//b\c" in "/data" gives "/data/a/b/c". Steps up are dropped, not followed: "a/../b" becomes
// "a/b". A name with nothing left gives the folder itself.
std::string PathInside(std::string_view folder, std::string_view name) {
    std::string path(folder);
    while (path.size() > 1 && path.ends_with('/')) path.pop_back();
    while (!name.empty()) {
        const std::size_t end = std::min(name.find_first_of("/\\"), name.size());
        std::string part(name.substr(0, end));
        name.remove_prefix(std::min(end + 1, name.size()));
        // A zero byte would end the path early in system calls.
        std::replace(part.begin(), part.end(), '\0', '_');
        if (part.empty() || part == "." || part == "..") continue;
        path += '/' + (part.size() > kLongestPart ? Shortened(part) : part);
    }
    return path;
}

DataFolder& TheDataFolder() {
    static PerRun<DataFolder> folder;
    return *folder;
}

DataFolder::DataFolder() : path_(UsualPlace()) {}
void DataFolder::Open(const std::string& path) {
    fs::create_directories(path);
    // Needs a folder that exists, so it is made first.
    path_ = fs::canonical(path).string();
}

void DataFolder::Lock() {
    fs::create_directories(path_);
    const int folder = ::open(path_.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
    if (folder < 0) throw std::runtime_error("the data folder " + path_ + " cannot be opened");
    // flock lasts as long as the descriptor is open. The pointer is null, but its deleter still
    // runs and closes the folder when lock_ goes.
    lock_ = {nullptr, [folder](void*) { ::close(folder); }};
    if (::flock(folder, LOCK_EX | LOCK_NB) != 0 && errno == EWOULDBLOCK) {
        throw std::runtime_error("the game is already running on " + path_ +
                                 "; close it, or give another --data folder");
    }
    // Only with the lock held: this removes half-written files, which could be those of another
    // process that is still writing.
    TheFileWriter().KeepWhole(path_);
}

std::string DataFolder::PathOf(std::string_view name) const {
    // In "/data/run" the full path "/data/run/a" becomes "/a". The slash is checked so that
    // "/data/run2/a" does not count as inside.
    if (name.starts_with(path_) && name.substr(path_.size()).starts_with('/')) name.remove_prefix(path_.size());
    return PathInside(path_, name);
}
void DataFolder::Write(std::string_view name, std::string content) {
    TheFileWriter().Write(PathOf(name), std::move(content));
}
std::optional<std::string> DataFolder::Read(std::string_view name) const { return TheFileWriter().Read(PathOf(name)); }
std::optional<std::string> DataFolder::ReadOrSetAside(std::string_view name) {
    try {
        // A folder in the file's place is set aside too, while a missing file is simply nothing.
        if (!fs::is_directory(PathOf(name))) return Read(name);
    } catch (const std::exception& e) { LogWarning(e.what()); }
    SetAside(name);
    return std::nullopt;
}
bool DataFolder::Has(std::string_view name) const { return TheFileWriter().Has(PathOf(name)); }
void DataFolder::Delete(std::string_view name) { TheFileWriter().Delete(PathOf(name)); }

std::vector<std::string> DataFolder::Files(std::string_view folder) const {
    TheFileWriter().Flush();
    std::vector<std::string> names;
    std::error_code none;
    for (const auto& entry : fs::directory_iterator(PathOf(folder), none)) {
        const std::string file = entry.path().filename().string();
        // The writer's own helpers, such as ".save.copy", are not shown as files of the game.
        const auto isOurs = [&file](std::string_view end) { return file.starts_with('.') && file.ends_with(end); };
        if (entry.is_regular_file(none) && std::ranges::none_of(std::array{".new", ".copy", ".last"}, isOurs))
            names.push_back(entry.path().string().substr(path_.size() + 1));
    }
    std::sort(names.begin(), names.end());
    return names;
}

std::string DataFolder::SetAside(std::string_view name) {
    // A write that still waits would otherwise put the file back after it was renamed.
    TheFileWriter().Flush();
    return FileWriter::SetAside(PathOf(name)).substr(path_.size() + 1);
}

// The copy itself takes the place at once, or a kill or a full disk would leave nothing. The write makes another one.
bool DataFolder::Restore(std::string_view name, FunctionRef<bool(const std::string& content)> read) {
    // The copy of the last write comes before the one of the write before it. One that throws is
    // logged, and the next gets its turn.
    for (const std::string& copy : FileWriter::CopiesOf(PathOf(name))) {
        try {
            auto content = TheFileWriter().Read(copy);
            if (!content || !read(*content)) continue;
            std::error_code ignored;
            fs::rename(copy, PathOf(name), ignored);
            Write(name, std::move(*content));
            return true;
        } catch (const std::exception& e) { LogWarning(e.what()); }
    }
    return false;
}

}  // namespace engine
