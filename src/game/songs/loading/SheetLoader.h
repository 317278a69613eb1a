#pragma once
#include "engine/time/Task.h"

namespace game {

// Why a sheet could not be used. 304: not changed since it was last fetched; 1: it makes no sense; 2: it lacks what
// songs need; 3, 4: no such copy; others are those of the web, 0 when it did not answer.
struct SheetFault {
    static constexpr int kCorrupt = 1, kInvalid = 2;
    static SheetFault Corrupt() { return {"Failed to parse data because of data corruption.", kCorrupt}; }
    std::string reason;
    int code = 0;
    bool endsSearch = false;  // no other place is tried
};

// Reads a sheet from the first of several places whose content passes a check. What comes from the web is kept for the
// next time only then, so that a bad sheet never takes the place of a good one.
class SheetLoader {
public:
    enum class Place : std::uint8_t { None, Web, Cache, BuiltIn };
    using Verdict = std::optional<SheetFault>;  // none for a good sheet
    using Check = std::function<Verdict(std::string_view content, Place from)>;
    struct Outcome {
        Place from = Place::None;
        std::vector<SheetFault> faults;   // of the places that were tried before
        const SheetFault* Worst() const;  // null when all went well
    };

    explicit SheetLoader(Check check) : check_(std::move(check)) {}
    // Under the same address as last time only a newer one is sent. An empty name: not to be kept.
    SheetLoader& Url(std::string url, bool isUrlChanged, std::string cacheName);
    SheetLoader& Cache(std::string name) { return Add(Place::Cache, std::move(name)); }
    SheetLoader& BuiltIn(std::string path) { return Add(Place::BuiltIn, std::move(path)); }

    static engine::Task<Outcome> Load(SheetLoader loader);

private:
    struct Source {
        Place place;
        std::string name;
        bool isUrlChanged = false;
        std::string cacheName;
    };
    SheetLoader& Add(Place place, std::string name);
    static engine::Task<Verdict> Fetch(Source source, Check check);
    static Verdict Read(const Source& source, const Check& check);

    Check check_;
    std::vector<Source> sources_;
};

}  // namespace game
