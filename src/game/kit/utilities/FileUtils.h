#pragma once
#include <functional>

#include "engine/base/Prelude.h"

namespace game {

// Files of the data folder; `isAbsolutePath` means one anywhere.
class IFileUtility {
public:
    virtual ~IFileUtility() = default;
    virtual void DirectoryCopy(const std::string& sourcePath, const std::string& targetPath, bool forceOverride) = 0;
    virtual std::optional<std::string> LoadFile(const std::string& filePath, bool isAbsolutePath = false) = 0;
    virtual std::optional<std::string> SaveFile(const std::string& bytes, const std::string& filePath,
                                                bool isAbsolutePath = false) = 0;  // the full path written
    virtual bool IsFileExist(const std::string& filePath, bool isAbsolutePath = false) = 0;
    virtual bool IsDirectoryExist(const std::string& directoryPath, bool isAbsolutePath = false) = 0;
    virtual std::optional<std::vector<std::string>> GetFilesInDirectory(const std::string& directoryPath,
                                                                        bool isAbsolutePath = false) = 0;
    virtual void DeleteFile(const std::string& filePath, bool isAbsolutePath = false) = 0;
    virtual std::string GetWritablePathFromUrl(const std::string& url) = 0;
    virtual std::string GetFileNameInUrl(const std::string& url, const std::string& version) = 0;
    virtual std::string GetWritablePath(const std::string& relativeFilePath) = 0;
    virtual std::string SanitizeFileName(const std::string& fileName) = 0;
};

class FileUtils : public IFileUtility {
public:
    void DirectoryCopy(const std::string& sourcePath, const std::string& targetPath, bool forceOverride) override;
    std::optional<std::string> LoadFile(const std::string& filePath, bool isAbsolutePath = false) override;
    std::optional<std::string> SaveFile(const std::string& bytes, const std::string& filePath,
                                        bool isAbsolutePath = false) override;
    bool IsFileExist(const std::string& filePath, bool isAbsolutePath = false) override;
    bool IsDirectoryExist(const std::string& directoryPath, bool isAbsolutePath = false) override;
    std::optional<std::vector<std::string>> GetFilesInDirectory(const std::string& directoryPath,
                                                                bool isAbsolutePath = false) override;
    void DeleteFile(const std::string& filePath, bool isAbsolutePath = false) override;
    std::string GetWritablePathFromUrl(const std::string& url) override;
    std::string GetFileNameInUrl(const std::string& url, const std::string& version) override;
    std::string GetWritablePath(const std::string& relativeFilePath) override;
    std::string SanitizeFileName(const std::string& fileName) override;
};

// Hands a file to the engine's writer, and answers its full path. Throws when no file can be there.
std::string WriteFile(const std::string& bytes, const std::string& filePath, bool isAbsolutePath);
std::string WriteFile(std::function<std::string()> make, const std::string& filePath);  // what it makes, beside frames

// The name of what an address leads to: songs.txt?v=2, version 7, becomes songs_v_2_7.
std::string FileNameInUrl(std::string_view url, std::string_view version = {});
// Where in the data folder a download of this name is kept. Its name comes from outside, so it has a folder of its own:
// there it can be called like a save and still takes no save's place.
std::string DownloadPath(std::string_view name);

}  // namespace game
