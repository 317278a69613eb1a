#pragma once
#include "engine/base/Log.h"
#include "engine/base/PerRun.h"

namespace engine {

// What happened in a run, a line each: "  12.345 message  SongStarted 7". Buses, analytics and the log write to it.
class Journal {
public:
    Journal();
    ~Journal();

    // Whoever must first make a text of what happened asks before.
    bool On() const { return on_; }
    void Note(std::string_view kind, std::string_view text);

    void Keep() { on_ = true; }             // in memory, to be asked about
    void WriteTo(const std::string& file);  // also what it has kept so far
    bool Has(std::string_view text) const;
    const std::vector<std::string>& Lines() const { return lines_; }

private:
    void TakeLog(const LogLine& line);
    void Write(const std::string& line);
    bool on_ = false;
    std::vector<std::string> lines_;
    std::unique_ptr<std::FILE, int (*)(std::FILE*)> file_;
};

Journal& TheJournal();

}  // namespace engine
