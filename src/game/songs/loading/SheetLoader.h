#pragma once
#include "game/assets/sources/FileLoader.h"

namespace game {

// Why a sheet could not be used, beside what the file loader says.
struct SheetFault : LoadFault {
    SheetFault(std::string why, int number, bool isFinal = false) : LoadFault{std::move(why), number, isFinal} {}
    static constexpr int kCorrupt = 1, kInvalid = 2;  // it makes no sense; it lacks what songs need
    static SheetFault Corrupt() { return {"Failed to parse data because of data corruption.", kCorrupt}; }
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
    // While the address is the one of last time, the server sends only a newer sheet. An empty name keeps no copy.
    SheetLoader& Url(std::string url, bool isUrlChanged, std::string cacheName);
    SheetLoader& Cache(const std::string& name);
    SheetLoader& BuiltIn(std::string path);
    static engine::Task<Outcome> Load(SheetLoader loader);

private:
    Check check_;
    FileLoader files_;
    std::vector<Place> places_;  // of its sources
};

}  // namespace game
