/*
 * Collects an answer in memory or, for a success with saveTo, in a temporary file that Finish
 * renames to its final name. The status and headers must be in the exchange before the first
 * Write, because ToFile decides by them. Whatever fails goes through Refuse, which leaves the
 * reason in the exchange.
 */
#include "engine/web/AnswerBody.h"

#include <cerrno>
#include <cstdio>
#include <filesystem>

namespace engine {

AnswerBody::~AnswerBody() {
    if (file_) std::fclose(file_);
    if (!temporary_.empty()) std::remove(temporary_.c_str());
}
bool AnswerBody::Refuse(const std::string& why) {
    exchange_.error = why;
    // Swapping gives the memory back, which clear() would not.
    std::string().swap(exchange_.answer);
    if (file_) std::fclose(std::exchange(file_, nullptr));
    std::remove(temporary_.c_str());  // at once: on a full disk it would take the room of every save
    return false;
}
// The text is built before Refuse closes and removes the file, since both could change errno.
bool AnswerBody::RefuseFile() { return Refuse("cannot write " + exchange_.saveTo + ": " + std::strerror(errno)); }
bool AnswerBody::ToFile() const {
    return !exchange_.saveTo.empty() && exchange_.status / 100 == 2 && !exchange_.IsLoginPage();
}
bool AnswerBody::Open() {
    const std::filesystem::path path = exchange_.saveTo;
    std::error_code ignored;
    if (path.has_parent_path()) std::filesystem::create_directories(path.parent_path(), ignored);
    // Two downloads of one file must not share a temporary one.
    temporary_ = exchange_.saveTo + "." + std::to_string(std::bit_cast<std::uintptr_t>(&exchange_)) + ".part";
    file_ = std::fopen(temporary_.c_str(), "wb");
    return file_ || RefuseFile();
}
bool AnswerBody::Write(std::string_view bytes) {
    length_ += bytes.size();
    if (isLimited_ && length_ > (ToFile() ? kMostInFile : kMostInMemory)) return Refuse("the answer is too long");
    if (!ToFile()) {
        exchange_.answer.append(bytes);
        return true;
    }
    if (!file_ && !Open()) return false;
    return std::fwrite(bytes.data(), 1, bytes.size(), file_) == bytes.size() || RefuseFile();
}
bool AnswerBody::Finish() {
    if (!ToFile()) return true;
    // An answer without bytes never reached Write, and still gets its empty file.
    if (!file_ && !Open()) return false;
    // Closing writes out what is still buffered, so a full disk may show only here.
    if (std::fclose(std::exchange(file_, nullptr)) != 0) return RefuseFile();
    if (std::rename(temporary_.c_str(), exchange_.saveTo.c_str()) != 0) return RefuseFile();
    // Tells the destructor that nothing is left to remove.
    temporary_.clear();
    return true;
}

}  // namespace engine
