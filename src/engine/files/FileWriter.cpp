/*
 * Writes files on a thread of its own, so that callers do not wait for the disk. Put collects
 * contents in waiting_, Work takes them as one batch into writing_, and what cannot be written
 * goes to failed_ until the next batch or Flush. Reads ask these three first, so a caller sees
 * what it wrote before the disk has it. Saves of one batch are first written together into a note;
 * if the run is killed halfway, KeepWhole writes them again from it at the next start. lock_
 * guards what the threads share, but is not held during disk work.
 */
#include "engine/files/FileWriter.h"

#include <fcntl.h>
#include <unistd.h>

#include <cerrno>
#include <filesystem>
#include <system_error>

#include "engine/base/Log.h"
#include "engine/base/PerRun.h"
#include "engine/base/text/ParseNumber.h"
#include "engine/files/DataFolder.h"
#include "engine/files/FilesUnder.h"
#include "engine/time/FrameLoop.h"
#include "engine/time/MainQueue.h"

namespace engine {
namespace {

namespace fs = std::filesystem;

// Owns an open file and turns each failed call into a std::system_error. When opening fails, the
// constructor throws and there is nothing to close.
class Descriptor {
public:
    // A new file is for this user alone (0600), and started programs do not inherit the
    // descriptor.
    Descriptor(const fs::path& path, int flags) : number_(::open(path.c_str(), flags | O_CLOEXEC, 0600)) {
        Check(number_);
    }
    ~Descriptor() { ::close(number_); }
    Descriptor(const Descriptor&) = delete;
    Descriptor& operator=(const Descriptor&) = delete;
    void Write(std::string_view text) {
        // write may take only a part, so it goes on with the rest.
        while (!text.empty())
            text.remove_prefix(static_cast<std::size_t>(Check(::write(number_, text.data(), text.size()))));
    }
    std::string Read() {
        std::string text;
        for (std::size_t size = 0;;) {
            // Always leaves room after `size`: 16384 bytes at first, then 32768 once those are
            // full. With no room read would answer 0, which here means the end of the file.
            text.resize(std::max<std::size_t>(size * 2, 1 << 14));
            const auto read = Check(::read(number_, text.data() + size, text.size() - size));
            size += static_cast<std::size_t>(read);
            if (read > 0) continue;
            text.resize(size);
            return text;
        }
    }
    void Flush() { Check(::fsync(number_)); }

private:
    static long Check(long answer) {
        if (answer < 0) throw std::system_error(errno, std::generic_category());
        return answer;
    }
    int number_;
};

constexpr std::size_t kLargestSave = 1 << 20;  // what is larger was downloaded, and can be again

// Without a flush it costs next to nothing, but a power cut may take it: for a copy of what is on the disk already.
void Replace(const fs::path& path, const std::string& content, bool isFlushed = true) {
    const fs::path folder = path.has_parent_path() ? path.parent_path() : fs::path(".");
    fs::create_directories(folder);
    // In the same folder, so that the rename stays on one file system and swaps old for new in one
    // step.
    const fs::path beside = folder / ("." + path.filename().string() + ".new");
    try {
        Descriptor file(beside, O_WRONLY | O_CREAT | O_TRUNC);
        file.Write(content);
        // Before the rename, or a power cut could leave the new name on a file whose content never
        // reached the disk.
        if (isFlushed) file.Flush();
    } catch (...) {
        std::error_code ignored;
        fs::remove(beside, ignored);  // on a full disk it would take the room of every later save
        throw;
    }
    // A rename cannot put a file in the place of a folder.
    if (fs::is_directory(path)) FileWriter::SetAside(path.string());
    fs::rename(beside, path);
    if (isFlushed) Descriptor(folder, O_RDONLY | O_DIRECTORY).Flush();  // the new name, too, is on the disk now
}

// --- the note of files that belong together: for each a line with its name, one with its length, and its content

constexpr const char *kNote = "/.together", *kGone = "gone";

using Files = OrderedMap<std::string, std::shared_ptr<const FileContent>>;

// No save of ours has a line end in its name, and the note is read by lines.
bool IsSave(const std::string& path, const std::shared_ptr<const FileContent>& content, const std::string& folder) {
    // No content means a deletion, which counts as a save of any size.
    return !folder.empty() && path.starts_with(folder + '/') && path.find('\n', folder.size()) == path.npos &&
           (!content || content->Text().size() <= kLargestSave);
}

// Most saves lie in the folder itself, the others are written again and again. What is neither can be downloaded again.
bool NeedsCopies(const std::string& path, const std::shared_ptr<const FileContent>& content,
                 const std::string& folder) {
    return IsSave(path, content, folder) && path != folder + kNote &&
           (path.find('/', folder.size() + 1) == path.npos || fs::exists(path));
}

// After writing A and then B, the file and ".copy" hold B and ".last" holds A. The hard link costs
// no second write: Replace puts a new file under the name, so the old one lives on as ".last". At
// the first write there is nothing to link, and that error is ignored.
void ReplaceWithCopies(const std::string& path, const std::string& content) {
    const auto [same, before] = FileWriter::CopiesOf(path);
    std::error_code ignored;
    fs::remove(before, ignored);
    fs::create_hard_link(path, before, ignored);
    Replace(path, content);
    Replace(same, content, false);
}

// "a" with the content "hello" becomes "a\n5\nhello", a deleted "b" becomes "b\ngone\n". The
// answer is empty when there are fewer than `fewest` saves.
std::string NoteOf(const Files& files, const std::string& folder, int fewest) {
    std::string note;
    int count = 0;
    for (const auto& [path, content] : files) {
        if (!IsSave(path, content, folder)) continue;
        ++count;
        note +=
            path.substr(folder.size() + 1) + '\n' + (content ? std::to_string(content->Text().size()) : kGone) + '\n';
        if (content) note += content->Text();
    }
    return count >= fewest ? note : "";
}

// Reads back what NoteOf wrote; a null content is a deletion. Contents are taken by their length,
// so they may have line ends of their own.
Files FilesIn(std::string_view note, const std::string& folder) {
    Files files;
    // Takes one line off the front of the note, or all of the rest when no line end is left.
    const auto line = [&note] {
        const std::size_t end = std::min(note.find('\n'), note.size());
        const std::string_view text = note.substr(0, end);
        note.remove_prefix(std::min(end + 1, note.size()));
        return text;
    };
    while (!note.empty()) {
        const std::string path = PathInside(folder, line());
        const std::string_view length = line();
        const auto size = ParseNumber<std::size_t>(length);
        // A length beyond the rest means that the note was cut. It is refused as a whole, so that
        // no half set of files is put in place.
        if (size ? *size > note.size() : length != kGone) throw std::runtime_error("it makes no sense");
        files[path] = size ? std::make_shared<const FileContent>(std::string(note.substr(0, *size))) : nullptr;
        note.remove_prefix(size.value_or(0));
    }
    return files;
}

// What a killed run has left. A note that cannot be read makes way: it must not keep the game from starting.
Files FilesOfNote(const std::string& folder) try {
    return fs::exists(folder + kNote) ? FilesIn(Descriptor(folder + kNote, O_RDONLY).Read(), folder) : Files();
} catch (const std::exception& e) {
    LogWarning(folder + kNote + " cannot be read: " + e.what());
    FileWriter::SetAside(folder + kNote);
    return {};
}

// What a kill has left half written.
void RemoveUnfinished(const std::string& folder) {
    std::error_code none;
    for (const fs::path& file : FilesUnder(folder)) {
        const std::string name = file.filename().string();
        // Replace renames what it has finished, so a ".new" that is still here was never
        // completed.
        if (name.ends_with(".part") || (name.starts_with('.') && name.ends_with(".new"))) fs::remove(file, none);
    }
}

}  // namespace

FileWriter& TheFileWriter() {
    static PerRun<FileWriter> writer;
    return *writer;
}

FileWriter::FileWriter() : owner_(std::this_thread::get_id()) {
    TheMainQueue();  // takes what the thread logs, so it must outlive it
    TheFrameLoop().Add(Phase::SceneSwap, {this, &FileWriter::EndFrame});
    thread_ = std::thread([this] { Work(); });
}
FileWriter::~FileWriter() {
    // Work returns only when nothing waits, so all is written before the thread is told to close.
    Flush();
    {
        const std::lock_guard lock(lock_);
        // Set under the lock, or the thread could miss it between its check and its sleep.
        closing_ = true;
    }
    wake_.notify_all();
    thread_.join();
}

void FileWriter::Write(const std::string& path, std::string content) {
    Put(path, std::make_shared<const FileContent>(std::move(content)));
}
void FileWriter::Write(const std::string& path, std::function<std::string()> make) {
    // `make` is kept and not called here. It runs when the text is first needed, by the thread in
    // Made or by an earlier Read, so it must not lean on things that may be gone by then.
    Put(path, std::make_shared<const FileContent>(std::move(make)));
}
// A deletion is a null content in the same queue, so whichever of a write and a deletion came last
// counts.
void FileWriter::Delete(const std::string& path) { Put(path, nullptr); }
void FileWriter::Put(const std::string& path, Content content) {
    {
        const std::lock_guard lock(lock_);
        if (onlyFile_ && path != *onlyFile_) return;
        // The newer content takes the place of one that failed, and of one that still waits.
        failed_.Remove(path);
        waiting_[path] = std::move(content);
        // Holds the batch back until EndFrame, so that files written in one frame get into the
        // same note. Writes from other threads do not set this.
        if (std::this_thread::get_id() == owner_ && TheFrameLoop().Running()) frameWrites_ = true;
    }
    wake_.notify_one();
}
void FileWriter::SealBut(const std::string& path) {
    // Sends off what was accepted before the seal.
    Flush();
    const std::lock_guard lock(lock_);
    onlyFile_ = path;
}
void FileWriter::EndFrame() {
    bool hasFailed, writes;
    {
        const std::lock_guard lock(lock_);
        hasFailed = std::exchange(hasFailed_, false);
        writes = std::exchange(frameWrites_, false);
        // The name is emptied but stays set, so from here on Put drops the write of every named
        // file, the excepted one too.
        if (onlyFile_) onlyFile_->clear();
    }
    if (writes) wake_.notify_one();
    // Called without the lock, as a listener may well write a file itself. It is told once,
    // however many writes fail.
    if (hasFailed && !std::exchange(isFailureTold_, true)) cannotWrite();
}

// Newest first: what waits is later than what is being written, and that is later than what
// failed. The caller must hold lock_, and the pointer is good only until it lets go.
const FileWriter::Content* FileWriter::Waiting(const std::string& path) const {
    if (const Content* found = waiting_.Find(path)) return found;
    if (const Content* found = writing_.Find(path)) return found;
    return failed_.Find(path);
}
// Two kinds of nothing: an empty optional means that the disk has the last word, a null content
// that the file is about to be deleted.
std::optional<FileWriter::Content> FileWriter::Due(const std::string& path) const {
    const std::lock_guard lock(lock_);
    const Content* waiting = Waiting(path);
    return waiting ? std::optional(*waiting) : std::nullopt;
}
std::optional<std::string> FileWriter::Read(const std::string& path) const {
    if (const std::optional<Content> due = Due(path)) return *due ? std::optional((*due)->Text()) : std::nullopt;
    try {
        return Descriptor(path, O_RDONLY).Read();
    } catch (const std::system_error& e) {
        // No file, or a file where a folder was expected: both mean that it is not there. Other
        // errors throw, so that a save that exists is not taken for missing.
        if (e.code() == std::errc::no_such_file_or_directory || e.code() == std::errc::not_a_directory) return {};
        throw std::runtime_error(path + " cannot be read: " + e.code().message());
    }
}
std::shared_ptr<const std::string> FileWriter::Unwritten(const std::string& path) const {
    const Content due = Due(path).value_or(nullptr);
    // Points at the text but shares ownership of the whole content, so nothing is copied and it
    // outlives the write.
    return due ? std::shared_ptr<const std::string>(due, &due->Text()) : nullptr;
}
bool FileWriter::Has(const std::string& path) const {
    if (const std::optional<Content> due = Due(path)) return *due != nullptr;
    std::error_code ignored;
    return fs::is_regular_file(path, ignored);
}

// Gives failed files another try and waits until the thread is idle. That does not mean success:
// what fails again is back in failed_. The writer's own thread must not call it, as it would wait
// for itself.
void FileWriter::Flush() {
    std::unique_lock lock(lock_);
    for (auto& [path, content] : failed_) waiting_[path] = std::move(content);
    failed_.clear();
    // The end of the frame cannot come while its thread waits here, so the batch must not wait for
    // it.
    frameWrites_ = false;
    wake_.notify_one();
    idle_.wait(lock, [this] { return waiting_.empty() && writing_.empty(); });
}

void FileWriter::Flush(const std::string& path) {
    {
        const std::lock_guard lock(lock_);
        // Saves the wait when this file has nothing pending; otherwise everything is flushed, not
        // just this one.
        if (!Waiting(path)) return;
    }
    Flush();
}

void FileWriter::KeepWhole(const std::string& folder) {
    // The thread reads folder_ and noteStands_ without the lock, so it has to finish its work
    // before they change.
    Flush();
    RemoveUnfinished(folder);
    Files left = FilesOfNote(folder);
    {
        const std::lock_guard lock(lock_);
        folder_ = folder;
        // Asked after the note was read, because one that makes no sense has been set aside by
        // then.
        noteStands_ = fs::exists(folder_ + kNote);
        // These are written like any batch, and the note goes once they are in place. Writing a
        // file again that was already done changes nothing.
        if (noteStands_) waiting_ = std::move(left);
    }
    Flush();
}

std::string FileWriter::SetAside(const std::string& path) {
    std::string aside = path + ".unreadable";
    // The names go ".unreadable", ".unreadable2", ".unreadable3", so nothing set aside earlier is
    // replaced.
    for (int i = 2; fs::exists(aside); ++i) aside = path + ".unreadable" + std::to_string(i);
    std::error_code error;
    fs::rename(path, aside, error);
    LogWarning(path + " makes no sense and " +
               (error ? "cannot be set aside: " + error.message() : "was set aside as " + aside));
    return aside;
}
// For "/d/save" these are "/d/.save.copy" and "/d/.save.last". ReplaceWithCopies and Restore rely
// on this order.
std::array<std::string, 2> FileWriter::CopiesOf(const std::string& path) {
    const fs::path file = path;
    const std::string hidden = (file.parent_path() / ("." + file.filename().string())).string();
    return {hidden + ".copy", hidden + ".last"};
}

void FileWriter::Work() {
    for (std::unique_lock lock(lock_);;) {
        // Within a frame it sleeps on even when woken. Closing ends the wait at once.
        wake_.wait(lock, [this] { return closing_ || (!waiting_.empty() && !frameWrites_); });
        if (waiting_.empty()) return;
        // What failed before belongs to what is written now, and is tried again with it.
        for (auto& [path, content] : failed_) waiting_[path] = std::move(content);
        failed_.clear();
        // Stays in writing_ while the lock is open, so that Read still finds these contents.
        writing_ = std::exchange(waiting_, {});
        lock.unlock();
        const Files failed = WriteAll(Made(writing_));
        lock.lock();
        for (const auto& [path, content] : failed) {
            // If a newer content came in meanwhile, the failed one is out of date and is dropped.
            if (!waiting_.Has(path)) failed_[path] = content;
        }
        hasFailed_ |= !failed.empty();
        writing_ = {};
        if (waiting_.empty()) idle_.notify_all();
    }
}

// What cannot be made leaves its file as it is.
FileWriter::Files FileWriter::Made(const Files& files) {
    Files made;
    for (const auto& [path, content] : files) {
        try {
            // Makes the text now, without the lock, so that an error in making it shows before any
            // file is touched. Such a file is not counted as failed and is not tried again.
            if (content) content->Text();
            made.Add(path, content);
        } catch (const std::exception& e) { LogError(path + " could not be made: " + e.what()); }
    }
    return made;
}

// The note goes only when all its files are in place; without one, none of them is touched.
FileWriter::Files FileWriter::WriteAll(const Files& files) {
    const auto attempt = [&](const std::string& path, const Content& content) {
        try {
            if (content) {
                if (NeedsCopies(path, content, folder_)) ReplaceWithCopies(path, content->Text());
                else Replace(path, content->Text());
            } else {
                // The copies go first: if that fails, the file itself is still there, and the
                // deletion is tried again later.
                for (const std::string& copy : CopiesOf(path)) fs::remove(copy);
                fs::remove(path);
            }
            failing_.erase(path);
            return true;
        } catch (const std::exception& e) {
            // Logged at the first failure only, until a write of this file succeeds again.
            if (failing_.insert(path).second) LogError(path + " could not be written: " + e.what());
            return false;
        }
    };
    // A single save needs no note, since its rename is already one step. While an old note stands,
    // even one save needs a new one, or the next start would bring back the older content from it.
    const std::string note = folder_.empty() ? "" : NoteOf(files, folder_, noteStands_ ? 1 : 2);
    const bool isRefused = !note.empty() && !attempt(folder_ + kNote, std::make_shared<const FileContent>(note));
    noteStands_ |= !note.empty() && !isRefused;

    std::vector<std::pair<std::string, Content>> order(files.begin(), files.end());
    // Deletions count as 0 and come first, then small files before large ones, so a nearly full
    // disk gains room and still takes as many as it can.
    std::ranges::stable_sort(order, {}, [](const auto& file) { return file.second ? file.second->Text().size() : 0; });
    Files failed;
    bool isWhole = !isRefused;
    for (const auto& [path, content] : order) {
        const bool isSave = IsSave(path, content, folder_);
        // Without a note the saves are left as they are and count as failed; files that are not
        // saves are written all the same.
        if ((isRefused && isSave) || !attempt(path, content)) {
            failed.Add(path, content);
            isWhole &= !isSave;
        }
    }
    // If the note cannot be deleted it still stands, and the next batch with a save replaces it.
    if (noteStands_ && isWhole) noteStands_ = !attempt(folder_ + kNote, nullptr);
    return failed;
}

}  // namespace engine
