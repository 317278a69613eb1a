#pragma once
// Where a run keeps its files: saves, caches, logs. A test or a second player gives another one.
#include "engine/base/Prelude.h"
#include "engine/base/events/FunctionRef.h"

namespace engine {

// `name` within `folder`, wherever it came from: steps up and other roots are dropped, and a part of over 200 bytes is
// cut and ends in a hash of the whole.
std::string PathInside(std::string_view folder, std::string_view name);

class DataFolder {
public:
    DataFolder();                        // the usual place of this user
    void Open(const std::string& path);  // makes it when it is missing
    void Lock();                         // until the run ends; throws when another process has it
    const std::string& Path() const { return path_; }
    // Names may have folders, and may be full paths within this one.
    std::string PathOf(std::string_view name) const;

    void Write(std::string_view name, std::string content);            // soon; see FileWriter
    std::optional<std::string> Read(std::string_view name) const;      // throws when it is there but cannot be read
    std::optional<std::string> ReadOrSetAside(std::string_view name);  // what cannot be read makes way for a new file
    bool Has(std::string_view name) const;
    void Delete(std::string_view name);
    std::vector<std::string> Files(std::string_view folder = {}) const;  // names within it, sorted
    // Renames a file that makes no sense, so that nobody writes over it. Returns its new name.
    std::string SetAside(std::string_view name);
    // Puts the first copy that `read` takes in the place of a save that was set aside. False: there is none.
    bool Restore(std::string_view name, FunctionRef<bool(const std::string& content)> read);

private:
    std::string path_;
    std::shared_ptr<void> lock_;
};

DataFolder& TheDataFolder();

}  // namespace engine
