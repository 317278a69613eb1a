#include "engine/files/FilesUnder.h"

namespace engine {

std::vector<std::filesystem::path> FilesUnder(const std::string& folder) {
    namespace fs = std::filesystem;
    std::vector<fs::path> files;
    std::error_code error, none;
    fs::recursive_directory_iterator at(folder, fs::directory_options::skip_permission_denied, error);
    for (; !error && at != fs::recursive_directory_iterator(); at.increment(error)) {
        if (!at->is_directory(none)) files.push_back(at->path());
    }
    return files;
}

}  // namespace engine
