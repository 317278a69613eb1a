#pragma once
#include "engine/web/Exchange.h"

namespace engine {

// Where the bytes of an answer go: into memory, or those of a success into a file that takes its name only when it is
// whole.
class AnswerBody {
public:
    explicit AnswerBody(Exchange& exchange) : exchange_(exchange) {}
    ~AnswerBody();                       // what was not finished leaves no file
    bool Write(std::string_view bytes);  // false, with the reason in the exchange, when the disk refuses
    bool Finish();

private:
    bool ToFile() const { return !exchange_.saveTo.empty() && exchange_.status / 100 == 2; }
    bool Open();
    bool Refuse();
    Exchange& exchange_;
    std::string temporary_;
    std::FILE* file_ = nullptr;
};

}  // namespace engine
