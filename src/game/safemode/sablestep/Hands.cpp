#include "game/safemode/sablestep/Hands.h"

#include "engine/input/Input.h"
#include "game/safemode/sablestep/fight/AttackController.h"
#include "game/safemode/sablestep/fight/CombatController.h"
#include "game/safemode/sablestep/player/PlayerController.h"

namespace game::sablestep {
namespace {

enum Danger : int { Nothing, Swing, Jump, Harm };

constexpr float kReach = 0.35f;        // half of an attack's depth and of the player's, in units
constexpr float kTogether = 0.08f;     // attacks that arrive within so many seconds are one wave
constexpr float kStepSeconds = 0.2f;   // a step from a lane to the next takes so long
constexpr float kPressAhead = 0.1f;    // a jump or swing begins so many seconds before the attack arrives
constexpr double kJumpSeconds = 0.25;  // until another one may follow

void Press(engine::Key key) {
    engine::TheInput().ReportKey(key, true);
    engine::TheInput().ReportKey(key, false);
}

int LanesAround(const engine::Entity& attack) {  // how many further lanes an attack covers on either side
    return attack.name == "AttackFull" ? 4 : attack.name == "AttackWide" ? 1 : 0;
}
Danger DangerOf(const AttackController& attack) {
    if (attack.red) return Swing;
    return attack.Owner().tag == kAttackGround && !attack.laser ? Jump : Harm;
}

}  // namespace

std::vector<Hands::Wave> Hands::WavesAhead(const PlayerController& player) {
    std::vector<Wave> waves;
    std::vector<std::pair<float, const AttackController*>> coming;
    const float y = player.Owner().Position().y;
    for (const AttackController* attack : engine::TheWorld().FindAll<AttackController>()) {
        if (attack->countered || !attack->combatController) continue;
        const float left = attack->Owner().Position().y - y, speed = attack->combatController->combatStats.combatSpeed;
        if (left > -kReach) coming.emplace_back((left - kReach) / speed, attack);
    }
    std::ranges::sort(coming, {}, &std::pair<float, const AttackController*>::first);
    std::array<int, 5> beams{};  // a laser closes its lane from its first piece on
    for (const auto& [touch, attack] : coming) {
        if (attack->laser && std::exchange(beams[static_cast<std::size_t>(attack->attackLane)], Harm) == Harm) continue;
        if (waves.empty() || touch - waves.back().touch > kTogether) waves.push_back({touch, beams});
        const int around = LanesAround(attack->Owner());
        for (int lane = std::max(0, attack->attackLane - around); lane <= std::min(4, attack->attackLane + around);
             ++lane) {
            int& danger = waves.back().danger[static_cast<std::size_t>(lane)];
            danger = danger == Nothing || DangerOf(*attack) == danger ? DangerOf(*attack) : Harm;
        }
    }
    return waves;
}

// The cheapest way through all waves that can be seen; steps cost a little, harm a lot.
int Hands::ChooseLane(std::span<const Wave> waves, int lane) {
    std::array<float, 5> cost{};
    std::array<float, 5> first{};
    for (std::size_t i = waves.size(); i-- > 0;) {
        const float sinceLast = i == 0 ? waves[i].touch : waves[i].touch - waves[i - 1].touch - kReach / 2;
        std::array<float, 5> here{}, best{};
        for (std::size_t to = 0; to < 5; ++to) {
            constexpr float kCosts[] = {0.2f, 0, 0.4f, 1000};
            here[to] = cost[to] + kCosts[waves[i].danger[to]];
        }
        for (std::size_t from = 0; from < 5; ++from) {
            best[from] = 1e9f;
            for (std::size_t to = 0; to < 5; ++to) {
                const auto steps = static_cast<float>(std::abs(static_cast<int>(to) - static_cast<int>(from)));
                const float late = std::max(0.0f, steps * kStepSeconds - std::max(0.0f, sinceLast));
                best[from] = std::min(best[from], here[to] + steps * 0.1f + late * 1000);
            }
        }
        first = here;
        cost = best;
    }
    int chosen = lane;
    float least = 1e9f;
    for (int to = 0; to < 5 && !waves.empty(); ++to) {
        const auto steps = static_cast<float>(std::abs(to - lane));
        const float late = std::max(0.0f, steps * kStepSeconds - std::max(0.0f, waves[0].touch));
        const float all = first[static_cast<std::size_t>(to)] + steps * 0.1f + late * 1000;
        if (all < least) {
            least = all;
            chosen = to;
        }
    }
    return chosen;
}

void Hands::Play() {
    const auto* player = engine::TheWorld().FindAny<PlayerController>();
    if (!player || !player->canMove || !player->playing) return;
    std::vector<Wave> waves = WavesAhead(*player);
    if (waves.empty()) return;
    const double now = engine::TheClock().time;
    const int lane = player->currentPosition;
    for (const Wave& wave : waves) {
        const int danger = wave.danger[static_cast<std::size_t>(lane)];
        if (wave.touch <= 0 || wave.touch > kPressAhead || now < nextPress_ || danger == Nothing || danger == Harm) {
            continue;
        }
        Press(danger == Jump ? engine::Key::J : engine::Key::K);
        nextPress_ = now + kJumpSeconds;
    }
    const std::vector<Wave> passing(waves.begin(),
                                    std::ranges::find_if(waves, [](const Wave& wave) { return wave.touch > 0; }));
    waves.erase(waves.begin(), waves.begin() + static_cast<std::ptrdiff_t>(passing.size()));
    const int goal = ChooseLane(waves, lane), next = lane + (goal > lane) - (goal < lane);
    const bool isBlocked = std::ranges::any_of(
        passing, [&](const Wave& wave) { return wave.danger[static_cast<std::size_t>(next)] != Nothing; });
    if (goal == lane || isBlocked || now < nextStep_) return;
    Press(goal < lane ? engine::Key::D : engine::Key::F);
    nextStep_ = now + 0.05;
}

}  // namespace game::sablestep
