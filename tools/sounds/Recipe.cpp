#include "Recipe.h"

#include <cmath>
#include <fstream>
#include <map>
#include <sstream>
#include <stdexcept>

#include "Voices.h"
#include "songsmith/Score.h"

namespace soundsmith {
namespace {

double fromDecibels(double decibels) { return std::pow(10, decibels / 20); }

double number(const std::string& word) {
    size_t read = 0;
    double value = 0;
    try {
        value = std::stod(word, &read);
    } catch (const std::exception&) { throw std::runtime_error("'" + word + "' is no number"); }
    if (word.substr(read) == "k") return value * 1000;
    if (read != word.size()) throw std::runtime_error("'" + word + "' is no number");
    return value;
}

// "A4", "F#5", "Bb3" or a frequency: "7k", "60"
double pitch(const std::string& word) {
    static const std::map<char, int> steps{{'C', -9}, {'D', -7}, {'E', -5}, {'F', -4}, {'G', -2}, {'A', 0}, {'B', 2}};
    const auto step = steps.find(word.empty() ? ' ' : word[0]);
    if (step == steps.end()) return number(word);
    size_t next = 1;
    int semitones = step->second;
    if (word.size() > next && word[next] == '#') ++semitones, ++next;
    else if (word.size() > next && word[next] == 'b') --semitones, ++next;
    return 440 * std::pow(2, semitones / 12.0 + number(word.substr(next)) - 4);
}

std::vector<std::string> split(const std::string& text, char separator) {
    std::vector<std::string> parts;
    std::istringstream in(text);
    for (std::string part; std::getline(in, part, separator);) parts.push_back(part);
    return parts;
}

// 0.1+0.05  glass  E5,G5,B5>B6  0.6  -8  pan 0.3
void addStrokes(Recipe& recipe, const std::vector<std::string>& words) {
    if (words.size() < 5) throw std::runtime_error("a stroke is TIME VOICE PITCH RING DECIBELS");
    if (!isVoice(words[1])) throw std::runtime_error("no voice is called " + words[1]);
    const auto times = split(words[0], '+');
    Stroke stroke;
    stroke.at = number(times.at(0));
    stroke.voice = words[1];
    stroke.ring = number(words[3]);
    stroke.gain = fromDecibels(number(words[4]));
    for (size_t i = 5; i + 1 < words.size(); i += 2) {
        if (words[i] == "pan") stroke.pan = number(words[i + 1]);
        else if (words[i] == "peak") stroke.peak = number(words[i + 1]);
        else throw std::runtime_error("'" + words[i] + "' says nothing about a stroke");
    }
    for (const std::string& one : split(words[2], ',')) {
        const auto ends = split(one, '>');
        stroke.from = pitch(ends.at(0));
        stroke.to = pitch(ends.back());
        recipe.strokes.push_back(stroke);
        if (times.size() > 1) stroke.at += number(times[1]);
    }
}

void takeLine(Recipe& recipe, const std::vector<std::string>& words) {
    const auto value = [&](size_t i, double fallback) { return i < words.size() ? number(words[i]) : fallback; };
    if (words[0] == "room") {
        recipe.room = value(1, 0.2);
        recipe.roomSeconds = value(2, 1);
    } else if (words[0] == "echo") {
        recipe.echo = value(1, 0.15);
        recipe.echoGain = fromDecibels(value(2, -9));
    } else if (words[0] == "loud") recipe.loudness = value(1, -18);
    else if (words[0] == "loop") recipe.loop = value(1, 4);
    else addStrokes(recipe, words);
}

}  // namespace

Recipe Recipe::read(const std::filesystem::path& file) {
    std::ifstream in(file);
    if (!in) throw std::runtime_error("cannot read " + file.string());
    Recipe recipe;
    std::string line;
    for (int count = 1; std::getline(in, line); ++count) {
        std::istringstream text(songsmith::withoutRemark(line));
        std::vector<std::string> words;
        for (std::string word; text >> word;) words.push_back(word);
        try {
            if (!words.empty()) takeLine(recipe, words);
        } catch (const std::exception& e) {
            throw std::runtime_error(file.string() + ":" + std::to_string(count) + ": " + e.what());
        }
    }
    return recipe;
}

}  // namespace soundsmith
