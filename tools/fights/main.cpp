// fightsmith: writes the timeline of one fight, so that its attacks reach the player on the beats of the song.
#include <fmt/format.h>

#include <fstream>
#include <iostream>
#include <map>
#include <nlohmann/json.hpp>
#include <sstream>

#include "songsmith/Performance.h"
#include "songsmith/Score.h"

namespace {

constexpr double kStartingDelay = 1.5;  // of the music, in all fight scenes
constexpr double kWay = 3.85;           // units from an attack's start to its first touch
constexpr double kAfterTheBeat = 0.14;  // that touch, in seconds: a jump lasts 0.23, so it may be as early as late
constexpr double kLaserAhead = 0.1;
constexpr int kLanes = 5, kBeatsOfABar = 4;

constexpr std::pair<char, const char*> kCalls[] = {{'w', "AttackWall"},         {'g', "AttackGround"},
                                                   {'R', "AttackWallRed"},      {'r', "AttackGroundRed"},
                                                   {'S', "AttackWallScaryRed"}, {'s', "AttackGroundScaryRed"},
                                                   {'o', "AttackWide"},         {'f', "AttackFull"},
                                                   {'(', "StartLaser"},         {')', "StopLaser"}};

struct Fight {
    int firstBar = 1, lastBar = 1;
    std::vector<std::string> phrases;
    nlohmann::json hints = nlohmann::json::array();  // objects that are on for a while
};

struct Book {
    std::map<std::string, std::vector<std::string>> phrases;  // beats
    std::map<std::string, Fight> fights;
};

std::vector<std::string> wordsOf(std::istream& line) {
    std::vector<std::string> words;
    for (std::string word; line >> word;) words.push_back(word);
    return words;
}

Book readBook(const std::string& path) {
    std::ifstream file(path);
    if (!file) throw std::runtime_error(path + " cannot be read");
    Book book;
    Fight* fight = nullptr;
    for (std::string text; std::getline(file, text);) {
        std::istringstream line(text.substr(0, text.find('#')));
        std::vector<std::string> words = wordsOf(line);
        if (words.empty()) continue;
        if (words[0] == "phrase") {
            for (const std::string& beat : std::span(words).subspan(2)) {
                if (beat.size() != kLanes) throw std::runtime_error("phrase " + words[1] + ": " + beat + " is no beat");
            }
            book.phrases[words[1]] = {words.begin() + 2, words.end()};
        } else if (words[0] == "fight") {  // fight MAP DIFFICULTY song SONG bars FIRST LAST
            fight = &book.fights[words.at(1) + "-" + words.at(2)];
            fight->firstBar = std::stoi(words.at(6));
            fight->lastBar = std::stoi(words.at(7));
        } else if (!fight) {
            throw std::runtime_error("a line outside of all fights: " + text);
        } else if (words[0] == "hint") {  // hint OBJECT FROM TO
            fight->hints.push_back(
                {{"object", words.at(1)}, {"from", std::stod(words.at(2))}, {"to", std::stod(words.at(3))}});
        } else {
            fight->phrases.insert(fight->phrases.end(), words.begin(), words.end());
        }
    }
    return book;
}

nlohmann::json timelineOf(const Book& book, const Fight& fight, double tempo, double speed) {
    const double beatSeconds = 60 / tempo, firstBeat = kStartingDelay + songsmith::kLeadIn;
    std::vector<std::pair<double, std::string>> calls;
    const auto add = [&](double at, const std::string& call) {
        calls.emplace_back(std::round(at * 1e4) / 1e4, "sablestep::CombatController." + call);
    };
    int beat = (fight.firstBar - 1) * kBeatsOfABar;
    for (const std::string& name : fight.phrases) {
        const auto phrase = book.phrases.find(name);
        if (phrase == book.phrases.end()) throw std::runtime_error("there is no phrase " + name);
        for (const std::string& lanes : phrase->second) {
            const double at = firstBeat + beat++ * beatSeconds + kAfterTheBeat - kWay / speed;
            for (std::size_t lane = 0; lane < lanes.size(); ++lane) {
                if (lanes[lane] == '.') continue;
                const auto* call = std::ranges::find(kCalls, lanes[lane], &std::pair<char, const char*>::first);
                if (call == std::end(kCalls)) throw std::runtime_error("phrase " + name + ": what is " + lanes + "?");
                const bool isLaser = lanes[lane] == '(' || lanes[lane] == ')';
                add(isLaser ? at - kLaserAhead : at,
                    lanes[lane] == 'f' ? "AttackFull" : fmt::format("{}({})", call->second, lane));
            }
        }
    }
    const int end = (fight.lastBar - 1) * kBeatsOfABar;
    if (beat > end) throw std::runtime_error("there are more phrases than bars");
    add(firstBeat + end * beatSeconds, "WinPlay");
    std::ranges::stable_sort(calls, {}, &std::pair<double, std::string>::first);

    nlohmann::json written = nlohmann::json::array();
    for (const auto& [at, call] : calls) written.push_back({{"at", at}, {"call", call}});
    return {{"TimelineAsset", {{"calls", written}, {"activations", fight.hints}}}};
}

}  // namespace

int main(int count, char** words) {
    if (count != 7) {
        std::cerr << "fightsmith FIGHTS.TXT FIGHT FACTS.JSON SCORE GROOVES OUTPUT.JSON\n";
        return 2;
    }
    try {
        const Book book = readBook(words[1]);
        std::ifstream facts(words[3]);
        const nlohmann::json data = nlohmann::json::parse(facts, nullptr, true, true);
        const double speed = data.at("sablestep::GameModeDataAsset").at("combatStats").at("combatSpeed");
        const double tempo = songsmith::readScore(words[4], words[5]).tempo;
        std::ofstream out(words[6]);
        out << timelineOf(book, book.fights.at(words[2]), tempo, speed).dump(1) << '\n';
        if (out) return 0;
        std::cerr << words[6] << " cannot be written\n";
    } catch (const std::exception& fault) { std::cerr << words[2] << ": " << fault.what() << '\n'; }
    return 1;
}
