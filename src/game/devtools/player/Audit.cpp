#include "game/devtools/player/Audit.h"

#include <fmt/format.h>

#include <set>

#include "engine/base/text/ParseNumber.h"
#include "engine/files/DataFolder.h"
#include "engine/files/Preferences.h"
#include "engine/host/App.h"
#include "engine/host/Journal.h"
#include "game/kit/JsonSave.h"
#include "game/kit/composition/GameService.h"
#include "game/player/PlayerDataService.h"
#include "game/player/currency/CurrencyService.h"
#include "game/player/level/PlayerLevelService.h"
#include "game/player/records/ChangedData.h"
#include "game/themes/shop/ThemeShop.h"

namespace game {
namespace {

constexpr const char* kFile = "audit.json";
constexpr const char* kTheme = "theme ";

// Each payment in the journal has a cause there of its own.
struct Rule {
    const char *payment, *cause, *otherCause = nullptr;
};
constexpr const char* kOwed = "[PlaySettlement] owed from an earlier run";
constexpr Rule kRules[] = {
    {" source=song_result ", " analytics song_start ", kOwed},
    {" source=get_more_coins ", " video Reward"},
    {" SongResultProcessedSignal", " analytics song_start ", kOwed},
    {" AddExpSignal", " SongResultProcessedSignal"},
};

// In a journal line like "... changed_amount=50 total_balance=430".
std::string_view ValueIn(std::string_view line, std::string_view name) {
    const std::size_t at = line.find(name);
    if (at == line.npos) return {};
    line.remove_prefix(at + name.size());
    return line.substr(0, line.find(' '));
}

std::int64_t AmountIn(const Holdings::Amounts& amounts, const std::string& name) {
    const auto found = amounts.find(name);
    return found == amounts.end() ? 0 : found->second;
}

// Throws for what is less than it was, and unless only losses count, also for what is more.
void Compare(const Holdings::Amounts& before, const Holdings::Amounts& now, bool onlyLosses, const char* when) {
    std::set<std::string> names;
    for (const auto* amounts : {&before, &now}) {
        for (const auto& [name, amount] : *amounts) names.insert(name);
    }
    std::string differences;
    for (const std::string& name : names) {
        const std::int64_t was = AmountIn(before, name), is = AmountIn(now, name);
        if (is < was || (is > was && !onlyLosses)) differences += fmt::format(" {} {} in place of {};", name, is, was);
    }
    if (!differences.empty()) throw std::runtime_error(fmt::format("{} the player has{}", when, differences));
}

}  // namespace

Holdings Holdings::OfPlayer(const Holdings& known) {
    Holdings all;
    PlayerDataModel& player = PlayerDataService::Instance().GetPlayerData();
    const auto* coins = FindGameService<CurrencyService<CurrencyType>>();
    all.purse = {{"coins", coins ? coins->GetCurrencyBalance(CurrencyType::Coin) : 0},
                 {"tokens", player.coin},
                 {"diamonds", player.ruby}};

    if (const auto* level = FindGameService<PlayerLevelModel>()) {
        all.shelf["experience"] = level->GetAccumulatedExp();
        for (const std::uint32_t milestone : level->GetMilestoneRewardsClaimed()) {
            ++all.shelf[fmt::format("milestone {}", milestone)];
        }
    }
    for (const auto& [id, song] : player.new_song_data) {
        all.shelf["song " + id] = 1;
        all.shelf["stars " + id] = song->star;
        all.shelf["crowns " + id] = song->crown;
    }
    for (const auto& [id, when] : player.song_buy) all.shelf["bought " + id] = 1;
    const auto lookUpTheme = [&all](const std::string& name) {
        const std::string key = name.substr(std::strlen(kTheme)) + "_Unlocked";
        if (engine::ThePreferences().Int(key) == 1) all.shelf[name] = 1;
    };
    for (const std::string& theme : ThemeShop::themesToUnlock()) lookUpTheme(kTheme + theme);
    for (const auto& [name, amount] : known.shelf) {
        if (name.starts_with(kTheme)) lookUpTheme(name);
    }
    return all;
}

bool Audit::IsPossible() {
    return PlayerDataService::Instance().IsInit() && FindGameService<PlayerLevelModel>() != nullptr;
}

Audit::Audit() {
    const JsonSave<Holdings> kept(kFile);
    engine::TheDataFolder().Delete(kFile);  // a run that is killed leaves none
    ReadJournal();
    known_ = Holdings::OfPlayer(*kept);
    if (kept.WasStored()) {
        Compare(kept->purse, known_.purse, false, "after a restart");
        Compare(kept->shelf, known_.shelf, false, "after a restart");
    }
    engine::TheApp().quitting += {this, &Audit::KeepForNextRun};
    using enum MessageBusType;
    messages_.Add(CoinChanged, [this](const Message& message) { OnBalanceChanged("tokens", message); });
    for (const MessageBusType type : {DiamondChanged, DiamondChangedDelayForMenuShow}) {
        messages_.Add(type, [this](const Message& message) { OnBalanceChanged("diamonds", message); });
    }
    // Whoever signs in may have chosen the account's balances and songs.
    messages_.Add(PlayerDataSyncFinished, [this](const Message&) {
        ReadJournal();
        known_ = Holdings::OfPlayer(known_);
    });
}

void Audit::KeepForNextRun() const {
    if (!IsPossible()) return;  // in a small game there are no services to ask
    JsonSave<Holdings> kept(kFile);
    *kept = Holdings::OfPlayer(known_);
    kept.Save();
}

void Audit::OnBalanceChanged(const char* name, const Message& message) {
    if (const auto* change = message.data.Find<ChangedData>()) known_.purse[name] += change->AddedData();
}

void Audit::ReadJournal() {
    const std::vector<std::string>& lines = engine::TheJournal().Lines();
    for (; linesRead_ < lines.size(); ++linesRead_) {
        const std::string& line = lines[linesRead_];
        if (line.find(" analytics currency_balance_changed ") != line.npos) {
            const auto amount = engine::ParseNumber<int>(ValueIn(line, " changed_amount=")).value_or(0);
            known_.purse["coins"] += ValueIn(line, " type=") == "spend" ? -amount : amount;
        }
        for (const Rule& rule : kRules) {
            const bool isOwed = rule.otherCause && line.find(rule.otherCause) != line.npos;
            if (isOwed || line.find(rule.cause) != line.npos) ++causes_[rule.payment];
            if (line.find(rule.payment) == line.npos || ++payments_[rule.payment] <= causes_[rule.payment]) continue;
            throw std::runtime_error("paid without a cause: " + line);
        }
    }
}

void Audit::Check() {
    ReadJournal();
    const Holdings now = Holdings::OfPlayer(known_);
    Compare(known_.purse, now.purse, false, "by what was announced");
    Compare(known_.shelf, now.shelf, true, "with time");
    known_ = now;
}

}  // namespace game
