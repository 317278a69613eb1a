#pragma once
#include <cstdint>

namespace game {

// The player's level, which grows with every tile hit.
class IPlayerLevelService {
public:
    virtual ~IPlayerLevelService() = default;
    virtual int GetPlayerLevel() const = 0;
    virtual std::uint32_t GetCurrentExp() const = 0;
    virtual std::uint32_t GetAccumulatedExp() const = 0;
    virtual std::uint32_t GetAccumulatedExpForLevel(int level) const = 0;
    virtual std::uint32_t GetNextLevelExpRequirement() const = 0;
    virtual std::uint32_t GetLevelExpRequirement(int level) const = 0;
    virtual void ValidateData() = 0;
    virtual void AddExp(std::uint32_t exp) = 0;
};

}  // namespace game
