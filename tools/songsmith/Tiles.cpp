#include "Tiles.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <limits>
#include <map>

#include <fmt/format.h>

#include "Instrument.h"

namespace songsmith {
namespace {

struct Candidate {
    std::vector<const Sound*> notes;  // one, or all under a slur
    int weight;                       // what to keep where notes are too dense
    bool leads;                       // from the first part that the section's tiles follow
};

bool isMarked(Tile tile) { return tile != Tile::Plain && tile != Tile::None; }

int beatWeight(Ticks at, Ticks bar) {
    for (const auto [unit, weight] : {std::pair{bar, 5}, {kQuarter * 2, 4}, {kQuarter, 3}, {kQuarter / 2, 2}}) {
        if (at % unit == 0) return weight;
    }
    return at % (kQuarter / 4) == 0 ? 1 : 0;
}

std::vector<Candidate> candidates(const Score& score, const Performance& performance) {
    std::vector<Candidate> all;
    for (size_t s = 0; s < score.form.size(); ++s) {
        const Section& section = score.sections.at(score.form[s]);
        std::map<Ticks, Candidate> places;  // of several notes at once only the leading part's highest counts
        for (size_t rank = section.tiles.size(); rank-- > 0;) {
            const auto part = std::ranges::find(score.parts, section.tiles[rank], &Part::name);
            if (part == score.parts.end()) continue;
            std::map<int, Candidate*> slurs;
            for (const Sound& sound : performance.parts[part - score.parts.begin()]) {
                if (sound.section != static_cast<int>(s) || sound.tile == Tile::None) continue;
                if (const auto slur = slurs.find(sound.slur); sound.slur && slur != slurs.end()) {
                    slur->second->notes.push_back(&sound);
                    continue;
                }
                const int weight =
                    beatWeight(sound.at, score.bar) + (isMarked(sound.tile) ? 100 : 0) - 3 * static_cast<int>(rank);
                Candidate& place = places[sound.at];
                if (!place.notes.empty() && place.weight > weight) continue;
                if (!place.notes.empty() && place.weight == weight && place.notes[0]->pitch > sound.pitch) continue;
                place = {{&sound}, weight, rank == 0};
                if (sound.slur) slurs[sound.slur] = &place;
            }
        }
        for (auto& [at, candidate] : places) all.push_back(std::move(candidate));
    }
    std::ranges::stable_sort(all, {}, [](const Candidate& c) { return c.notes[0]->at; });
    return all;
}

// Keeps the weightiest notes that leave a tile's length between each other.
std::vector<Candidate> thin(std::vector<Candidate> all, const Score& score, const Chart& chart) {
    std::vector<size_t> order(all.size());
    for (size_t i = 0; i < order.size(); ++i) order[i] = i;
    std::ranges::stable_sort(order, std::greater{}, [&](size_t i) { return all[i].weight; });
    std::vector<bool> kept(all.size());
    const auto crowds = [&](const Candidate& one, const Candidate& other) {
        const Ticks spacing = std::max(score.sections.at(score.form[one.notes[0]->section]).spacing, chart.apart);
        const Ticks from = one.notes.front()->at, to = one.notes.back()->at;
        const Ticks room = spacing * 3 / 5;  // triplets pass
        return other.notes.back()->at > from - room && other.notes.front()->at < to + room;
    };
    for (size_t i : order) {
        bool free = true;
        for (size_t j = i; free && j-- > 0 && i - j < 40;) free = !kept[j] || !crowds(all[i], all[j]);
        for (size_t j = i + 1; free && j < all.size() && j - i < 40; ++j) free = !kept[j] || !crowds(all[i], all[j]);
        kept[i] = free;
    }
    std::vector<Candidate> rest;
    for (size_t i = 0; i < all.size(); ++i) {
        if (kept[i]) rest.push_back(std::move(all[i]));
    }
    return rest;
}

TileEvent toEvent(const Candidate& candidate, const Score& score, const Chart& chart, double tile) {
    const Sound& first = *candidate.notes.front();
    const Sound& last = *candidate.notes.back();
    TileEvent event{first.tile, first.at, first.section, first.start, first.start, first.pitch, false, {}, {}};
    for (const Sound* note : candidate.notes) event.starts.push_back(note->start);
    const double length = last.end - first.start;
    const bool holdable = first.tile == Tile::Plain && length > tile * chart.hold / chart.tile * 0.9;
    if (holdable || first.slur || first.tile == Tile::Spam)
        event.end = std::max(last.end - tile, last.start + 1.2 * tile);
    const Section& section = score.sections.at(score.form[first.section]);
    event.pair = section.doubles && candidate.leads && first.tile == Tile::Plain && first.at % score.bar == 0;
    return event;
}

// A held tile leaves room for the next one. Only slow taps may pass beside it, for the other thumb.
void shorten(std::vector<TileEvent>& events, size_t i, const Score& score, double tile) {
    TileEvent& event = events[i];
    const bool slow = score.sections.at(score.form[event.section]).spacing > 1.5 * tile / 60 * score.tempo * kQuarter;
    for (size_t next = i + 1; next < events.size() && event.held(); ++next) {
        const TileEvent& other = events[next];
        if (other.start - 0.4 * tile >= event.end) break;
        if (slow && !score.movingLine && event.tile == Tile::Plain && other.tile == Tile::Plain && !other.held() &&
            !other.pair && other.section == event.section) {
            continue;
        }
        event.end = other.start - 0.4 * tile;
    }
    if (event.tile == Tile::Plain && event.end < event.start + 1.2 * tile) event.end = event.start;
}

// The lanes of a slur go up and down with neighbouring steps and turn at the edges.
void place(TileEvent& event, int lane) {
    event.lanes = {lane};
    if (event.pair) event.lanes.push_back(lane + 2);
    int direction = lane < 2 ? 1 : -1;
    for (size_t i = 1; i < event.starts.size(); ++i) {
        if (lane + direction < 0 || lane + direction > 3) direction = -direction;
        lane += direction;
        event.lanes.push_back(lane);
    }
}

// The way over the lanes that costs the thumbs least: hands take turns, lanes rise and fall with the melody.
class LanePlanner {
public:
    LanePlanner(std::vector<TileEvent>& events, double tile, Ticks bar) : events_(events), tile_(tile), bar_(bar) {}

    void plan() {
        // A section lays out its lanes by itself, so a phrase that returns returns to the same lanes.
        for (size_t from = 0; from < events_.size();) {
            size_t to = from + 1;
            while (to < events_.size() && events_[to].section == events_[from].section) ++to;
            planSection(from, to);
            from = to;
        }
    }

private:
    static constexpr int kFree = 4;  // no lane is held down
    static constexpr int kStates = 4 * 5;
    struct Step {
        std::array<double, kStates> cost;
        std::array<int, kStates> from;
    };

    static bool sameHand(int a, int b) { return a / 2 == b / 2; }

    // High notes lie on the right. What is high shows among the section's own notes.
    double wish(const TileEvent& event, int lane) const {
        if (event.pair) return lane > 1 ? 100 : lane == event.at / bar_ % 2 ? 0 : 3;  // the partner lies two lanes on
        const auto [from, to] = std::ranges::equal_range(pitches_, event.pitch);
        const double rank = static_cast<double>((from - pitches_.begin()) + (to - pitches_.begin())) / 2;
        return 0.8 * std::abs(4 * rank / static_cast<double>(pitches_.size()) - 0.5 - lane);
    }

    double move(const TileEvent& before, const TileEvent& now, int from, int to, int held) const {
        const double gap = (now.start - std::max(before.start, held == kFree ? before.end : before.start)) / tile_;
        double cost = 0;
        if (from == to) cost += gap < 2.5 ? 12 : 1.5;
        if (sameHand(from, to)) cost += gap < 1.2 ? 3 : gap < 2.2 ? 1 : 0;
        if (held != kFree && sameHand(held, to)) cost += 60;
        if ((before.pair || now.pair) && from % 2 == to % 2) cost += 4;
        const int rise = now.pitch - before.pitch, step = to - from;
        if (rise != 0 && step != 0 && (rise > 0) != (step > 0)) cost += 1.6;
        return cost;
    }

    void planSection(size_t from, size_t to) {
        pitches_.clear();
        for (size_t i = from; i < to; ++i) pitches_.push_back(events_[i].pitch);
        std::ranges::sort(pitches_);
        std::vector<Step> steps(to - from);
        for (size_t i = from; i < to; ++i) {
            const TileEvent& now = events_[i];
            Step& step = steps[i - from];
            step.cost.fill(std::numeric_limits<double>::infinity());
            for (int lane = 0; lane < 4; ++lane) {
                const bool holds = now.held() && i + 1 < to && events_[i + 1].start < now.end;
                if (i == from) {
                    step.cost[lane * 5 + (holds ? lane : kFree)] = wish(now, lane);
                    continue;
                }
                for (int state = 0; state < kStates; ++state) {
                    int held = state % 5;
                    if (held != kFree && heldUntil_ <= now.start) held = kFree;
                    const double cost = steps[i - from - 1].cost[state] + wish(now, lane) +
                                        move(events_[i - 1], now, state / 5, lane, held);
                    const int next = lane * 5 + (holds ? lane : held);
                    if (cost >= step.cost[next]) continue;
                    step.cost[next] = cost;
                    step.from[next] = state;
                }
            }
            if (now.held()) heldUntil_ = now.end;
        }
        auto state = static_cast<int>(std::ranges::min_element(steps.back().cost) - steps.back().cost.begin());
        for (size_t i = to; i-- > from;) {
            place(events_[i], state / 5);
            state = steps[i - from].from[state];
        }
    }

    std::vector<TileEvent>& events_;
    const double tile_;
    const Ticks bar_;
    std::vector<int> pitches_;
    double heldUntil_ = 0;
};

// Where a note begins before the one before it in its lane has ended, the game takes both for one and shows no tile for
// it. Sections are laid out by themselves, so that happens where one begins with an upbeat.
class LaneClearer {
public:
    LaneClearer(const std::string& song, double tile) : song_(song), tile_(tile) {}

    void clear(std::vector<TileEvent>& events) {
        for (TileEvent& event : events) {
            if (!fits(event)) move(event);
            for (const auto& [lane, from, until] : spans(event)) free_[lane] = std::max(free_[lane], until);
        }
    }

private:
    struct Span {
        int lane;
        double from, until;
    };

    std::vector<Span> spans(const TileEvent& event) const {
        const double until = event.held() ? event.end : event.starts.back() + tile_ * kTapPercent / 100;
        std::vector<Span> parts;
        switch (event.tile) {
            case Tile::AllStrong:
            case Tile::AllFlick:
            case Tile::Spam:
                for (int lane = 0; lane < 4; ++lane) parts.push_back({lane, event.start, until});
                break;
            case Tile::Slide:
            case Tile::Trace:
            case Tile::Wavy:
                for (size_t i = 0; i < event.starts.size(); ++i) {
                    const bool last = i + 1 == event.starts.size();
                    parts.push_back({event.lanes[i], event.starts[i], last ? until : event.starts[i + 1]});
                }
                break;
            default:
                parts.push_back({event.lanes[0], event.start, until});
                if (event.pair) parts.push_back({event.lanes[1], event.start, until});
        }
        return parts;
    }

    bool fits(const TileEvent& event) const {
        constexpr double kMoment = 0.001;
        return std::ranges::all_of(spans(event), [&](const Span& one) { return one.from > free_[one.lane] - kMoment; });
    }

    void move(TileEvent& event) const {
        const int before = event.lanes[0];
        for (const int away : {1, -1, 2, -2, 3, -3}) {
            const int lane = before + away;
            if (lane < 0 || lane > 3 || (event.pair && lane > 1)) continue;
            place(event, lane);
            if (fits(event)) return;
        }
        throw ScoreError(fmt::format("{}: no lane is free for the tile at {:.1f} s", song_, event.start));
    }

    const std::string& song_;
    const double tile_;
    std::array<double, 4> free_{-1, -1, -1, -1};  // from when on
};

}  // namespace

std::vector<TileEvent> layTiles(const Score& score, const Performance& performance, const Chart& chart) {
    const double tile = 60. / score.tempo * chart.tile / kQuarter;
    std::vector<TileEvent> events;
    for (const Candidate& candidate : thin(candidates(score, performance), score, chart)) {
        events.push_back(toEvent(candidate, score, chart, tile));
    }
    for (size_t i = 0; i + 1 < events.size(); ++i) shorten(events, i, score, tile);
    LanePlanner(events, tile, score.bar).plan();
    LaneClearer(score.id, tile).clear(events);
    return events;
}

}  // namespace songsmith
