#pragma once
#include "engine/web/Exchange.h"

namespace engine {

// Where the bytes of an answer go: into memory, or those of a success into a file that takes its name only when it is
// whole.
class AnswerBody {
public:
    // What comes beyond is refused: a small packed answer can be any length. Unpacked bytes count, and files that the
    // player has are as long as they are.
    static constexpr std::size_t kMostInMemory = 64 << 20, kMostInFile = 256 << 20;

    explicit AnswerBody(Exchange& exchange) : exchange_(exchange), isLimited_(!exchange.url.starts_with("file://")) {}
    ~AnswerBody();                       // what was not finished leaves no file
    bool Write(std::string_view bytes);  // false, with the reason in the exchange, for too much or a full disk
    bool Finish();

private:
    bool ToFile() const;
    bool Open();
    bool Refuse(const std::string& why);
    bool RefuseFile();  // with the disk's reason
    Exchange& exchange_;
    bool isLimited_;
    std::size_t length_ = 0;
    std::string temporary_;
    std::FILE* file_ = nullptr;
};

}  // namespace engine
