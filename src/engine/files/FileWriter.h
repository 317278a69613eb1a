#pragma once
// Writing a save must neither hold up a frame nor ever leave half a file. One thread puts each file in place as a
// whole: a new file beside it, flushed, then renamed. Of a file written again and again only the newest content goes
// to the disk; whoever reads meanwhile gets what still waits.
#include <condition_variable>
#include <mutex>
#include <thread>

#include "engine/base/OrderedMap.h"

namespace engine {

// Paths are absolute, or seen from the working folder. Every function may be called from any thread.
class FileWriter {
public:
    FileWriter();
    ~FileWriter();  // writes what waits
    FileWriter(const FileWriter&) = delete;
    FileWriter& operator=(const FileWriter&) = delete;

    void Write(const std::string& path, std::string content);
    void Delete(const std::string& path);
    std::optional<std::string> Read(const std::string& path) const;  // throws when it is there but cannot be read
    std::shared_ptr<const std::string> Unwritten(const std::string& path) const;  // null: the disk knows best
    bool Has(const std::string& path) const;
    // Waits until all is on the disk, or has failed with an error in the log. What failed is tried again at the next.
    void Flush();

private:
    using Content = std::shared_ptr<const std::string>;  // null: the file is to go
    void Put(const std::string& path, Content content);
    const Content* Waiting(const std::string& path) const;
    void Work();

    mutable std::mutex lock_;
    std::condition_variable wake_, idle_;
    OrderedMap<std::string, Content> waiting_, failed_;
    std::pair<std::string, Content> current_;  // being written; without a path, none is
    bool closing_ = false;
    std::thread thread_;
};

FileWriter& TheFileWriter();

}  // namespace engine
