/*
 * Lists one folder or scans the drives for songs, in routines that spread the work over many
 * frames. Both put their finds into listFileData through Add, which raises OnListFileDataChanged
 * for each one, so a view grows while the work runs. work_ holds the one routine under way, and
 * isSearching tells a scan from a listing. EndWork has to run before another routine takes that
 * place. A listing under way refuses a new folder, while a scan gives way to it.
 */
#include "game/charts/imported/FileBrowser.h"

#include <future>
#include <sstream>

#include "engine/base/Log.h"
#include "engine/base/text/Text.h"
#include "engine/draw/text/Markup.h"
#include "engine/files/Preferences.h"
#include "engine/time/Clock.h"
#include "game/kit/utilities/Contains.h"
#include "game/ui/LocalizationData.h"
#include "platform/storage/Storage.h"

namespace game {
namespace {

constexpr std::array kGeneralPaths{"Music", "Musics", "Download", "Downloads"};
constexpr std::uintmax_t kMegabyte = 1024 * 1024;
// In seconds. SearchFolder checks it between entries; reading and sorting one folder is not
// interrupted.
constexpr double kSearchTimeOfAFrame = 1.0 / 30;
constexpr const char* kPermission = "FileBrowserPermission";

using Entry = std::filesystem::directory_entry;

// The folder that was meant; empty when there is none.
std::string FolderOf(const std::string& text) {
    // Trimmed again after the slash is gone, as "/Music /" would otherwise keep its space.
    const std::string path = engine::Trim(FileBrowser::GetPathWithoutTrailingDirectorySeparator(engine::Trim(text)));
    std::error_code error;
    return std::filesystem::is_directory(path, error) ? path : "";
}

std::string NameOf(const Entry& entry) { return entry.path().filename().string(); }

// Reads the whole folder before sorting it by name, whatever the case. An error ends the loop and
// is logged, and the entries read up to then are still returned.
std::vector<Entry> EntriesOf(const std::string& folder) {
    std::vector<Entry> entries;
    std::error_code error;
    std::filesystem::directory_iterator at(folder, error);
    for (; !error && at != std::filesystem::directory_iterator(); at.increment(error)) entries.push_back(*at);
    if (error) engine::LogError(folder + ": " + error.message());
    std::ranges::sort(entries, {}, [](const Entry& entry) { return engine::ToLower(NameOf(entry)); });
    return entries;
}

// com.maker.product: folders that applications made for themselves.
bool IsPackage(std::string_view name) {
    // Two dots count when nothing but letters, digits, underscores or non-ASCII bytes stand
    // between them. "com.maker.product" is a package at its second dot; in "a.b c.d" the space
    // sets the count back, so it is not.
    int dots = 0;
    for (const char c : name) {
        if (c == '.' && ++dots == 2) return true;
        // Bytes from 0x80 up must not reach isalnum, which is undefined for negative values.
        if (c != '.' && c != '_' && static_cast<unsigned char>(c) < 0x80 && !std::isalnum(c)) dots = 0;
    }
    return false;
}

bool IsFolder(const Entry& entry) {
    std::error_code error;
    return entry.is_directory(error) && !IsPackage(NameOf(entry));
}
// Links may lead back to where the search came from.
bool IsToBeSearched(const Entry& entry) {
    std::error_code error;
    // ".app" is looked for in the whole path, the leading dot in the folder's own name alone.
    return IsFolder(entry) && !entry.is_symlink(error) && entry.path().string().find(".app") == std::string::npos &&
           !NameOf(entry).starts_with(".");
}

}  // namespace

// A second instance destroys itself, so the list and the running work stay with the first.
void FileBrowser::OnCreated() {
    const FileBrowser* first = GetInstance(false);
    if (!first || first == this) return;
    engine::LogError("FileBrowser instance already existed!");
    engine::Destroy(*this);
}

// ---------------------------------------------------------------- drives and folders
void FileBrowser::Init() {
    DEFAULT_PATH = platform::Storage::Documents();
    rootDirectory.clear();
    rootPaths.clear();
    // The drives come as one string, parted by colons. "/a:/b/:/b:/c" gives three: the internal
    // one, an external one without a number, and "external 2" for the third. The slash goes before
    // the comparison, so "/b/" and "/b" count once.
    std::istringstream drives(platform::Storage::GetExternalDrives());
    for (std::string drive; std::getline(drives, drive, ':');) {
        const std::string path = GetPathWithoutTrailingDirectorySeparator(drive);
        if (path.empty() || Contains(rootPaths, path)) continue;
        const std::size_t number = rootPaths.size();
        if (number == 0) DEFAULT_PATH = path;
        std::string name = LocalizationData::Get(number == 0 ? "import.internal" : "import.external");
        if (number > 1) name += " " + std::to_string(number);
        rootDirectory.push_back({name, path, FileData::Type::FOLDER});
        rootPaths.push_back(path);
    }
}

void FileBrowser::GoToRoot() {
    if (rootPaths.empty()) Init();
    EndWork();
    // An empty path is what IsRoot goes by.
    m_currentPath.clear();
    listFileData = rootDirectory;
    OnListFileDataChanged(listFileData);
}
void FileBrowser::SetCurrentPath(std::string path) {
    // A bad path or a listing under way leaves everything as it was. Otherwise the list is emptied
    // without an event, so a view keeps its old rows until the first entry or the end of the
    // listing. CurrentPath changes at that end too.
    const bool isListing = !isSearching && !work_.Done();
    const std::string folder = FolderOf(path);
    if (isListing || folder.empty()) return;
    EndWork();
    listFileData.clear();
    work_ = Start(List(folder));
}
void FileBrowser::OnUpButtonPressed() {
    // Above a drive come the drives themselves, not the parent folder in the file system.
    if (m_currentPath.empty() || Contains(rootPaths, m_currentPath)) GoToRoot();
    else SetCurrentPath(std::filesystem::path(m_currentPath).parent_path().string());
}
void FileBrowser::Clear() {
    listFileData.clear();
    OnListFileDataChanged(listFileData);
}

engine::Routine FileBrowser::List(std::string folder) {
    // The wait lets SetCurrentPath store this routine in work_ before the routine can reach its
    // end and clear it.
    co_await engine::NextFrame();
    for (const Entry& entry : EntriesOf(folder)) {
        if (IsFolder(entry)) Add(entry, FileData::Type::FOLDER);
        else if (IsSong(entry)) Add(entry, FileData::Type::FILE);
        else continue;
        // One entry is shown per frame; entries that are passed over cost none.
        co_await engine::NextFrame();
    }
    m_currentPath = folder;
    // Cleared before the events, or a handler that opens the next folder would be refused because
    // a listing still seems to run.
    work_ = {};
    OnListFileDataChanged(listFileData);
    OnRefreshDone();
}

void FileBrowser::Add(const Entry& entry, FileData::Type type) {
    // The name is made for display, while the path stays as it is on disk, so that it can be
    // opened.
    listFileData.push_back({engine::PlainName(NameOf(entry)), entry.path().string(), type});
    OnListFileDataChanged(listFileData);
}
bool FileBrowser::IsSong(const Entry& entry) const {
    const std::string extension = engine::ToLower(entry.path().extension().string());
    // Exclusion wins over the filters, and with no filters any other extension passes. In lower
    // case, "A.MP3" matches ".mp3".
    if (excludedExtensionsSet.contains(extension) || (!filters.empty() && !filters.contains(extension))) return false;
    std::error_code error;
    if (!entry.is_regular_file(error)) return false;
    const std::uintmax_t size = entry.file_size(error);
    // The division drops the remainder, so sizes from 1 MB to just under 11 MB pass: 10.9 counts
    // as 10, 0.9 as 0.
    return !error && size / kMegabyte >= MIN_FILE_SIZE && size / kMegabyte <= MAX_FILE_SIZE;
}
void FileBrowser::SetExcludedExtensions(const std::vector<std::string>& extensions) {
    // Replaces the whole set, the initial ".app" included. Extensions need their leading dot to
    // match in IsSong.
    excludedExtensionsSet.clear();
    for (const std::string& extension : extensions) excludedExtensionsSet.insert(engine::ToLower(extension));
}
std::string FileBrowser::GetPathWithoutTrailingDirectorySeparator(std::string path) {
    if (path.size() > 1 && path.ends_with('/')) path.pop_back();
    return path;
}

// ---------------------------------------------------------------- the scan
void FileBrowser::StartSearch(const engine::Delegate<void()>& complete) {
    // Removed first, so that a caller who asks twice is told once. During a scan the caller just
    // joins it.
    OnSearchDone -= complete;
    OnSearchDone += complete;
    if (isSearching) return;
    EndWork();
    isSearching = true;
    searchedPaths.clear();
    Clear();
    work_ = Start(Search());
}
void FileBrowser::StopSearchFiles() {
    // The songs found so far stay listed, and OnSearchDone is not raised.
    if (isSearching) EndWork();
}
void FileBrowser::EndWork() {
    isSearching = false;
    std::exchange(work_, {}).End();
}

engine::Routine FileBrowser::Search() {
    co_await engine::NextFrame();
    searchTime = engine::TheClock().Real();
    if (rootPaths.empty()) Init();
    // Built once and kept for later scans: for a drive "/d", first "/d/Music" and its like, then
    // "/d" itself. searchedPaths keeps the last step from going through the music folders again.
    if (toSearchPaths.empty()) {
        for (const std::string& drive : rootPaths)
            for (const char* name : kGeneralPaths) toSearchPaths.push_back(drive + "/" + name);
        toSearchPaths.insert(toSearchPaths.end(), rootPaths.begin(), rootPaths.end());
    }
    for (const std::string& path : toSearchPaths) co_await SearchFolder(path);
    isSearching = false;
    work_ = {};
    OnSearchDone();
}

engine::Routine FileBrowser::SearchFolder(std::string text) {
    const std::string folder = FolderOf(text);
    // insert reports false for a folder that was already searched.
    if (folder.empty() || !searchedPaths.insert(folder).second) co_return;
    for (const Entry& entry : EntriesOf(folder)) {
        // searchTime is shared by all depths of the recursion, so the limit holds for the scan as
        // a whole and not for each folder.
        if (!isSearching || engine::TheClock().Real() - searchTime > kSearchTimeOfAFrame) {
            co_await engine::NextFrame();  // a search that was stopped ends here
            searchTime = engine::TheClock().Real();
        }
        if (IsToBeSearched(entry)) co_await SearchFolder(entry.path().string());
        else if (IsSong(entry) && searchedPaths.insert(entry.path().string()).second) Add(entry, FileData::Type::FILE);
    }
}

// ---------------------------------------------------------------- permission
static int KnownPermission() {
    return engine::ThePreferences().Int(kPermission, static_cast<int>(FileBrowser::Permission::ShouldAsk));
}

FileBrowser::Permission FileBrowser::CheckPermission() {
    // A refusal by the system counts as Denied only if the player's answer is on record. With
    // nothing stored it becomes ShouldAsk; Granted passes through unchanged.
    const auto permission = static_cast<Permission>(platform::Storage::CheckPermission());
    const bool mayAsk = KnownPermission() == static_cast<int>(Permission::ShouldAsk);
    return permission == Permission::Denied && mayAsk ? Permission::ShouldAsk : permission;
}

FileBrowser::Permission FileBrowser::RequestPermission() {
    // Shared, because a promise cannot be copied along with its callback. get blocks the calling
    // thread, so the answer must come from another thread or during the request itself, and just
    // once.
    const auto answer = std::make_shared<std::promise<int>>();
    platform::Storage::RequestPermission(KnownPermission(), [answer](int result) { answer->set_value(result); });
    const int permission = answer->get_future().get();
    // ShouldAsk is no answer and is not stored, so CheckPermission can still offer to ask.
    if (permission != static_cast<int>(Permission::ShouldAsk) && permission != KnownPermission()) {
        engine::ThePreferences().SetInt(kPermission, permission);
        engine::ThePreferences().Save();
    }
    return static_cast<Permission>(permission);
}

void FileBrowser::OpenPermissionSettings() { platform::Storage::OpenPermissionSettings(); }

}  // namespace game
