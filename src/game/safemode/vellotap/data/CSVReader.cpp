/*
 * Turns CSV text into records or JSON, and holds helpers for config files, digests and packed
 * text. For records, SplitCsvLine cuts lines into cells, SplitCsvGrid arranges them by column and
 * row, and Fill matches the header row to the fields of a described type. The JSON way splits at
 * bare commas and knows no quotes. The helpers keep no state between calls.
 */
#include "game/safemode/vellotap/data/CSVReader.h"

#include <openssl/evp.h>
#include <zlib.h>

#include <nlohmann/json.hpp>

#include "engine/base/json/Json.h"
#include "engine/base/text/ParseNumber.h"
#include "engine/base/text/Text.h"
#include "engine/files/DataFolder.h"
#include "engine/files/Resources.h"
#include "game/assets/files/Decompression.h"
#include "game/assets/files/Encryption.h"
#include "game/safemode/vellotap/data/FileHelper.h"
#include "game/sdk/Digests.h"

namespace game::vellotap {

// ---------------------------------------------------------------- cells
std::vector<std::string> CSVReader::SplitCsvLine(std::string_view line, bool quotes) {
    std::vector<std::string> cells;
    if (!quotes) {
        // A run of separators counts as one, so this mode yields no empty cells: "1, 2,,3" gives
        // 1, 2 and 3.
        for (std::size_t at = 0; (at = line.find_first_not_of(" \t,", at)) != engine::kNowhere;) {
            const std::size_t end = std::min(line.find_first_of(" \t,", at), line.size());
            cells.emplace_back(line.substr(at, end - at));
            at = end;
        }
        return cells;
    }
    if (line.ends_with('\r')) line.remove_suffix(1);
    const auto closing = [&](std::size_t at) {  // finds the closing quote of the cell that begins at `at`
        // A doubled quote stands for a quote inside the cell and is stepped over. In "a""b",c the
        // quotes at 2 and 3 are skipped and the one at 5 closes. They are still doubled in the
        // cell; SplitCsvGrid halves them.
        for (at = line.find('"', at + 1); at != engine::kNowhere && line.substr(at + 1, 1) == "\"";)
            at = line.find('"', at + 2);
        return at;
    };
    for (std::size_t at = 0; at < line.size();) {
        // A cell whose quote is never closed is read like one without quotes, up to the next
        // comma.
        const std::size_t quote = line[at] == '"' ? closing(at) : engine::kNowhere;
        const std::size_t end = quote == engine::kNowhere ? std::min(line.find(',', at), line.size()) : quote + 1;
        cells.emplace_back(quote == engine::kNowhere ? line.substr(at, end - at) : line.substr(at + 1, quote - at - 1));
        // A comma at the very end adds no empty cell, so "a," gives one cell.
        at = end + (line.substr(end, 1) == "," ? 1 : 0);
    }
    return cells;
}

CSVReader::Grid CSVReader::SplitCsvGrid(std::string_view csvText, bool quotes) {
    std::vector<std::vector<std::string>> rows;
    std::size_t width = 0;
    // Lines are cut before quotes are looked at, so a quoted cell can't contain a line break.
    for (const std::string& line : engine::Split(csvText, "\n")) {
        rows.push_back(SplitCsvLine(line, quotes));
        width = std::max(width, rows.back().size());
    }
    // Indexed by column first, then row. One spare empty column and row are added, so front()
    // exists even for empty text; loops over the grid stop one short of its size.
    Grid grid(width + 1, std::vector<std::string>(rows.size() + 1));
    for (std::size_t y = 0; y < rows.size(); ++y) {
        for (std::size_t x = 0; x < rows[y].size(); ++x) grid[x][y] = engine::Replace(rows[y][x], "\"\"", "\"");
    }
    return grid;
}

// ---------------------------------------------------------------- records
namespace {

template <class T>
bool Number(const engine::Type& type, void* at, const std::string& cell) {
    // False means that the field has another type, and the caller tries the next one. A cell that
    // is no number still counts as handled and stores 0.
    if (&type != &engine::TypeFor<T>::Get()) return false;
    *static_cast<T*>(at) = engine::ParseNumber<T>(cell).value_or(0);
    return true;
}

void Read(const engine::Type& type, void* at, const std::string& cell) {
    if (type.kind == engine::TypeKind::Text) *static_cast<std::string*>(at) = cell;
    else if (type.kind == engine::TypeKind::Bool) *static_cast<bool*>(at) = cell == "1";
    else if (type.kind == engine::TypeKind::Enum) type.WriteInt(at, engine::EnumNumber(type, engine::Argument(cell)));
    else
        Number<int>(type, at, cell) || Number<std::int64_t>(type, at, cell) || Number<float>(type, at, cell) ||
            Number<double>(type, at, cell);
}

}  // namespace

void FileUtils::Fill(const engine::Type& type, const std::string& csvText, engine::FunctionRef<void*()> add) {
    // Two bars stand for a line break, so a whole table fits on one line.
    const CSVReader::Grid grid = CSVReader::SplitCsvGrid(engine::Replace(csvText, "||", "\n"));
    // Row 0 holds the headers. Each row after it gets a record, even if all its cells are empty.
    for (std::size_t y = 1; y + 1 < grid.front().size(); ++y) {
        void* record = add();
        for (std::size_t x = 0; x + 1 < grid.size(); ++x) {
            const std::string header = engine::Trim(grid[x][0]), cell = engine::Trim(grid[x][y]);
            const engine::Member* field = header.empty() ? nullptr : type.Field(header);
            // Columns without a matching field are ignored, and an empty cell keeps what the new
            // record had.
            if (!field || cell.empty()) continue;
            field->Change(record, [&](void* at) { Read(field->type(), at, cell); });
        }
    }
}

std::string FileUtils::ConvertCsvDataToJsonObject(std::string_view text) {
    const std::vector<std::string> lines = engine::Split(text, "\n");
    const std::vector<std::string> header = engine::Split(lines.front(), ",");
    engine::Json table = engine::Json::array();
    for (std::size_t i = 1; i < lines.size(); ++i) {
        const std::vector<std::string> cells = engine::Split(lines[i], ",");
        engine::Json row = engine::Json::object();
        for (std::size_t j = 0; j < header.size(); ++j) {
            if (row.contains(header[j])) throw std::invalid_argument("two columns are called " + header[j]);
            // A row with fewer cells than the header makes at() throw, and surplus cells are
            // dropped. Every value stays a string in the JSON.
            row[header[j]] = cells.at(j);
        }
        table.push_back(std::move(row));
    }
    return table.dump();
}

// ---------------------------------------------------------------- files
static std::string Bytes(const std::string& path) {
    const auto bytes = FileHelper::LoadFileBinary(path);
    if (!bytes) throw std::runtime_error("there is no file " + path);
    return *bytes;
}

std::string FileUtils::ConvertCsvFileToJsonObject(const std::string& path) {
    std::string text = engine::Replace(Bytes(path), "\r\n", "\n");
    // The final line break only ends the last row, so it must go before the text is split into
    // lines.
    if (text.ends_with('\n')) text.pop_back();
    return ConvertCsvDataToJsonObject(text);
}
std::string FileUtils::GetCSVText(const std::string& fileName) {
    const std::string name = "configs/" + fileName;
    std::string own = engine::TheDataFolder().Read(name).value_or("");
    // An empty file in the data folder counts as missing, and the built-in one, looked up without
    // ".csv", takes its place.
    return own.empty() ? engine::TheResources().Read(engine::Replace(name, ".csv", "")).value_or("") : own;
}

std::string FileUtils::MD5(const std::string& path) { return engine::ToLower(Encryption::GetMD5Hash(Bytes(path))); }
std::string FileUtils::SHA1(const std::string& path) {
    const std::string bytes = Bytes(path);
    // A SHA-1 digest has 20 bytes, and EVP_Digest writes them straight into this string, so it
    // must have that size beforehand.
    std::string digest(20, '\0');
    EVP_Digest(bytes.data(), bytes.size(), reinterpret_cast<unsigned char*>(digest.data()), nullptr, EVP_sha1(),
               nullptr);
    return ToHexString(digest);
}
std::string FileUtils::SHA256(const std::string& path) { return engine::ToUpper(ToHexString(Sha256(Bytes(path)))); }

std::string FileUtils::ConvertTextToGzipBase64(std::string_view text) {
    // Adding 16 to the window bits makes zlib write a gzip header and trailer instead of its own.
    constexpr int kGzip = 16 + MAX_WBITS, kMemory = 8;
    z_stream stream{};
    if (deflateInit2(&stream, Z_DEFAULT_COMPRESSION, Z_DEFLATED, kGzip, kMemory, Z_DEFAULT_STRATEGY) != Z_OK)
        throw std::runtime_error("no memory to pack a text");
    // deflateBound gives the most that the packed text can take, so a single call with Z_FINISH
    // gets it all out; the string is cut to the real length afterwards.
    std::string packed(deflateBound(&stream, text.size()), '\0');
    stream.next_in = reinterpret_cast<Bytef*>(const_cast<char*>(text.data()));
    stream.avail_in = static_cast<uInt>(text.size());
    stream.next_out = reinterpret_cast<Bytef*>(packed.data());
    stream.avail_out = static_cast<uInt>(packed.size());
    deflate(&stream, Z_FINISH);
    packed.resize(stream.total_out);
    deflateEnd(&stream);
    return Encryption::ToBase64(packed);
}
std::string FileUtils::ConvertGzipBase64ToText(std::string_view text) {
    const auto packed = Encryption::FromBase64(text);
    // Text that is no Base64 and data that is no gzip end in the same exception.
    auto plain = packed ? Decompression::DecompressGzip(*packed) : std::nullopt;
    if (!plain) throw std::invalid_argument("this is no packed text");
    return std::move(*plain);
}

}  // namespace game::vellotap
