#pragma once
#include <filesystem>
#include <set>

#include "game/kit/singletons/SceneSingleton.h"

namespace game {

// Looks through the player's drives for songs. What it finds it shows one by one, as it goes.
//
//     FileBrowser& browser = FileBrowser::Instance();
//     browser.OnListFileDataChanged += {this, &Popup::OnListChanged};
//     browser.GoToRoot();
class FileBrowser : public MonoSingleton<FileBrowser> {
public:
    struct FileData {
        enum class Type : int { FILE = 0, FOLDER = 1 };
        std::string name, path;
        Type fileType = Type::FILE;
    };
    using FileList = std::vector<FileData>;
    enum class Permission : int { Denied = 0, Granted = 1, ShouldAsk = 2 };

    static constexpr int MAX_FILE_SIZE = 10, MIN_FILE_SIZE = 1;  // whole megabytes
    std::string DEFAULT_PATH;                                    // the first drive, else the player's documents

    FileList listFileData;
    engine::Event<const FileList&> OnListFileDataChanged;
    engine::Event<> OnSearchDone, OnRefreshDone;

    // --- from folder to folder
    void Init();  // asks for the drives
    void GoToRoot();
    bool IsRoot() const { return m_currentPath.empty(); }  // the drives are shown, or nothing yet
    const std::string& CurrentPath() const { return m_currentPath; }
    void SetCurrentPath(std::string path);  // not while another folder is being listed
    void OnUpButtonPressed();
    void Clear();

    // --- all songs of all drives, first those where music usually is
    void StartSearch(const engine::Delegate<void()>& complete);
    void StopSearchFiles();
    bool IsSearching() const { return isSearching; }

    void SetExcludedExtensions(const std::vector<std::string>& extensions);
    static std::string GetPathWithoutTrailingDirectorySeparator(std::string path);

    // --- may the game read them?
    static Permission CheckPermission();
    static Permission RequestPermission();  // waits for the player's answer
    static void OpenPermissionSettings();

    DESCRIBED(FileBrowser)

private:
    using Entry = std::filesystem::directory_entry;
    void OnCreated() override;
    engine::Routine List(std::string folder);
    engine::Routine Search();
    engine::Routine SearchFolder(std::string folder);
    void Add(const Entry& entry, FileData::Type type);
    bool IsSong(const Entry& entry) const;
    void EndWork();

    std::string m_currentPath;
    std::set<std::string> excludedExtensionsSet{".app"}, filters{".mp3"};
    FileList rootDirectory;
    std::vector<std::string> rootPaths, toSearchPaths;
    std::set<std::string> searchedPaths;
    engine::Started work_;  // the listing or scan under way
    bool isSearching = false;
    double searchTime = 0;
};

}  // namespace game
