#pragma once
// What the game is delivered with. A path has no extension and its case does not matter: "songs/Ode" finds
// resources/songs/ode.json. What the tools made goes before what people wrote.
#include <shared_mutex>

#include "engine/base/Prelude.h"

namespace engine {

class Resources {
public:
    Resources();                                    // build/resources, then resources
    void SetRoots(std::vector<std::string> roots);  // the first one that has a file wins
    void AddRoot(std::string root);                 // before the others

    // The file on the disk, or nothing, from any thread. Where several differ only in their extension, name the one
    // that is meant: Find("songs/Ode", ".ogg").
    std::optional<std::string> Find(std::string_view path, std::string_view extension = {}) const;
    std::optional<std::string> Read(std::string_view path, std::string_view extension = {}) const;
    std::vector<std::string> Files(std::string_view folder) const;  // paths with extension, sorted

private:
    mutable std::shared_mutex lock_;
    std::map<std::string, std::string> files_;  // by lower-case path with extension
};

Resources& TheResources();

}  // namespace engine
