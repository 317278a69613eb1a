#pragma once
#include "engine/base/types/Type.h"

namespace game::vellotap {

// Tables written as text between commas. Unused in the game.
struct CSVReader {
    using Grid = std::vector<std::vector<std::string>>;  // columns of rows; the last column and row are empty

    // With `quotes` a cell in quotes may hold commas, and doubled quotes. Without, spaces and tabs part cells, too, and
    // empty ones are left out.
    static Grid SplitCsvGrid(std::string_view csvText, bool quotes = true);
    static std::vector<std::string> SplitCsvLine(std::string_view line, bool quotes = true);
};

enum class Currency : std::uint8_t { NONE, ADS, GOLD, DIAMOND, LIVE, USD };
DESCRIBED_ENUM(Currency, NONE, ADS, GOLD, DIAMOND, LIVE, USD)
enum class ItemType : std::uint8_t { NONE, AVATAR, FRAME, BOOSTER };
DESCRIBED_ENUM(ItemType, NONE, AVATAR, FRAME, BOOSTER)

struct FileUtils {
    // A record for each row, its members named by the header. A number that is none is 0; an enumeration's name that is
    // none throws. "||" ends a row, too.
    template <class T>
    static std::vector<T> CSVToObject(const std::string& csvText) {
        std::vector<T> records;
        Fill(engine::TypeOf<T>(), csvText, [&]() -> void* { return &records.emplace_back(); });
        return records;
    }
    // A list of objects as JSON; a row that is shorter than the header throws. Nothing is quoted.
    static std::string ConvertCsvFileToJsonObject(const std::string& path);
    static std::string ConvertCsvDataToJsonObject(std::string_view text);
    // A table below "configs": the one in the data folder goes before the built-in one.
    static std::string GetCSVText(const std::string& fileName);

    // Digests of files in hexadecimal digits; SHA256 has capital ones. A file that is not there throws.
    static std::string MD5(const std::string& path);
    static std::string SHA1(const std::string& path);
    static std::string SHA256(const std::string& path);

    static std::string ConvertTextToGzipBase64(std::string_view text);
    static std::string ConvertGzipBase64ToText(std::string_view text);  // throws when the text is no such archive

private:
    static void Fill(const engine::Type& type, const std::string& csvText, engine::FunctionRef<void*()> add);
};

}  // namespace game::vellotap
