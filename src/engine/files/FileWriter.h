#pragma once
// Writing a save must neither hold up a frame nor ever leave half a file, or half of what belongs together. One thread
// puts each file in place as a whole: a new file beside it, flushed, then renamed. What one frame writes into the data
// folder reaches the disk as one: whoever is paid and has it noted in another file has both after a kill, or neither.
// Of a file written again and again only the newest content goes to the disk; whoever reads meanwhile gets what still
// waits. A write that fails stays due, with all that belongs to it, and small files go first.
#include <condition_variable>
#include <functional>
#include <mutex>
#include <thread>

#include "engine/base/OrderedMap.h"
#include "engine/base/events/Event.h"

namespace engine {

// What a file is to hold. A text that takes a while to make or to read is made once, by whoever needs it first: the
// writing thread, unless somebody reads the file before.
class FileContent {
public:
    explicit FileContent(std::string text) : text_(std::move(text)) {}
    explicit FileContent(std::function<std::string()> make) : make_(std::move(make)) {}
    const std::string& Text() const {  // throws what making it throws
        std::call_once(made_, [this] {
            if (make_) text_ = make_();
            make_ = nullptr;
        });
        return text_;
    }

private:
    mutable std::once_flag made_;
    mutable std::function<std::string()> make_;
    mutable std::string text_;
};

// Paths are absolute, or seen from the working folder. Every function may be called from any thread.
class FileWriter {
public:
    FileWriter();
    ~FileWriter();  // writes what waits
    FileWriter(const FileWriter&) = delete;
    FileWriter& operator=(const FileWriter&) = delete;

    void Write(const std::string& path, std::string content);
    void Write(const std::string& path, std::function<std::string()> make);  // on another thread, so from its own data
    void Delete(const std::string& path);
    std::optional<std::string> Read(const std::string& path) const;  // throws when it is there but cannot be read
    std::shared_ptr<const std::string> Unwritten(const std::string& path) const;  // null: the disk knows best
    bool Has(const std::string& path) const;
    // Several files of this folder are written as one from now on; finishes what a killed run has left.
    void KeepWhole(const std::string& folder);
    // For a run whose data was wiped: from now on only this file is written, and nothing after this frame.
    void SealBut(const std::string& path);
    // Waits until all is on the disk, or has failed with an error in the log. What failed is tried again at the next.
    void Flush();
    // Does so if anything waits for this file: for whoever writes it by another way, and must come last.
    void Flush(const std::string& path);
    // Renames what makes no sense, so that a new file can take its place; answers its new path. Where nothing can be
    // written it stays, as that must not keep the game from starting. The log tells of both.
    static std::string SetAside(const std::string& path);
    // Each save of that folder has two copies beside it, for when it is damaged. The first holds the same: an older
    // one does not know what was paid or spent since. The second holds what was there before the last write, for when
    // that has spoiled both.
    static std::array<std::string, 2> CopiesOf(const std::string& path);

    Event<> cannotWrite;  // raised once, at the end of a frame: most likely the disk is full
    bool HasFailed() const { return isFailureTold_; }  // in this run; for who began to listen later

private:
    using Content = std::shared_ptr<const FileContent>;  // null: the file is to go
    using Files = OrderedMap<std::string, Content>;
    void Put(const std::string& path, Content content);
    void EndFrame();
    const Content* Waiting(const std::string& path) const;
    std::optional<Content> Due(const std::string& path) const;
    void Work();
    static Files Made(const Files& files);
    Files WriteAll(const Files& files);  // answers those that failed

    mutable std::mutex lock_;
    std::condition_variable wake_, idle_;
    Files waiting_, writing_, failed_;
    bool frameWrites_ = false;  // and may go on: its files wait for its end
    bool closing_ = false;
    std::optional<std::string> onlyFile_;
    bool hasFailed_ = false, isFailureTold_ = false;
    bool noteStands_ = false;        // on the disk; only the thread and KeepWhole ask
    std::set<std::string> failing_;  // and told in the log; the thread's own
    std::string folder_;
    std::thread::id owner_;
    std::thread thread_;
};

FileWriter& TheFileWriter();

}  // namespace engine
