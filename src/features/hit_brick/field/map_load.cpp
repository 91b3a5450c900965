/*
 * Builds a grid of 72 by 36 cells once by cloning a template object, then fills it from a level's
 * text. The text is split into records, and each valid one overwrites the cell at its coordinates.
 * Bricks are shown or hidden in a last pass, after the data is complete. `Init` repeats the
 * loading for later games on the same cells.
 */
#include "features/hit_brick/field/map_load.h"

#include <optional>

#include "core/resources/res_mgr.h"
#include "core/text/color_util.h"
#include "engine/base/debug.h"
#include "engine/base/parts.h"
#include "engine/base/text.h"
#include "engine/draw/sprite.h"
#include "engine/scene/register.h"
#include "features/hit_brick/field/new_global_def.h"
#include "features/hit_brick/hit_brick_game_model.h"

template class RegisterClass<CellInEditor>;
template class RegisterClass<MapLoad>;

namespace {
std::string_view Trimmed(std::string_view text) {
    constexpr std::string_view kBlanks = " \t\r\n";
    // For blank text the search gives `npos`, so the whole view is removed. The search below then
    // gives `npos` as well, and adding 1 wraps it to 0, which returns an empty view.
    text.remove_prefix(std::min(text.find_first_not_of(kBlanks), text.size()));
    return text.substr(0, text.find_last_not_of(kBlanks) + 1);
}

std::optional<bool> ReadFlag(std::string_view word) {
    if (SameIgnoringCase(word, "true")) return true;
    if (SameIgnoringCase(word, "false")) return false;
    return {};
}

std::optional<CellData> ReadRecord(std::string_view record) {
    // Each call cuts the next field off `record`, so the order of the declarations below must
    // match the order of the fields in the text.
    const auto next = [&] { return Trimmed(TakePart(record, ",")); };
    const auto x = ReadNumber<int>(next()), y = ReadNumber<int>(next());
    const std::string color(next());
    const auto isCollision = ReadFlag(next()), isDestory = ReadFlag(next());
    if (!x || !y || !isCollision || !isDestory) return {};
    return CellData{*x, *y, color, *isCollision, *isDestory};
}

void ShowBrick(CellInEditor& cell) {
    cell.Object().Child(std::size_t{0})->SetActive(cell.Data().isCollision);
}
}  // namespace

void CellInEditor::Data(CellData record) {
    data = std::move(record);
    Refresh();
}

void CellInEditor::Refresh() {
    sprite->SetColor(ColorUtil::ParseHexString(data.color));
}

// Cell (3, 5) has its middle at (0.7, 1.1): 3 * 0.2 + 0.1 and 5 * 0.2 + 0.1.
Vec2 CellInEditor::Middle() const {
    constexpr float kSide = NewGlobalDef::cellSize;
    return {static_cast<float>(point.x) * kSide + kSide / 2, static_cast<float>(point.y) * kSide + kSide / 2};
}

void MapLoad::Created() {
    instance = this;
    // The level number must be known before the load below. The event only updates the number; the
    // bricks stay until the next load.
    FollowProgress();
    HitBrickGameModel::Event_ScoreAdd.Add(this, &MapLoad::FollowProgress);
    BuildGrid();
    LoadLevelData(levelNumber);
}

void MapLoad::FollowProgress() {
    levelNumber = HitBrickGameModel::NextLevel();
}

void MapLoad::BuildGrid() {
    cellInGameArray = {kColumns, kRows};
    for (int x = 0; x < kColumns; ++x) {
        for (int y = 0; y < kRows; ++y) {
            auto& cell = *cellInGame->Clone(&Object()).Get<CellInEditor>();
            cell.point = {x, y};
            cell.Data() = {.x = x, .y = y};
            cell.Object().SetLocalPosition(cell.Middle());
            cellInGameArray[cell.point] = &cell;
        }
    }
    cellInGame->SetActive(false);
}

void MapLoad::Init() {
    // A level's text changes only the cells it names, so bricks left from the last game would stay
    // without this.
    for (CellInEditor* cell : cellInGameArray) cell->Data().isCollision = cell->Data().isDestory = false;
    LoadLevelData(levelNumber);
}

void MapLoad::LoadLevelData(int id) {
    const auto level = ResMgr::Load<TextFile>(Format("HitBrickChapter{0}", id));
    hasLevel = level && SetBuildCellsInEditorData(level->text);
    // This also runs after a failed load, so that the visible bricks match the cells' data.
    SetCellsType();
}

bool MapLoad::SetBuildCellsInEditorData(std::string_view text) {
    while (!text.empty()) {
        const std::string_view piece = Trimmed(TakePart(text, "|"));
        // Skips blank pieces, such as one between two separators.
        if (piece.empty()) continue;
        const std::optional<CellData> record = ReadRecord(piece);
        if (!record || !cellInGameArray.Contains({record->x, record->y})) {
            Debug::LogErrorFormat("no brick can be made of \"{0}\"", piece);
            return false;
        }
        cellInGameArray[{record->x, record->y}]->Data(*record);
    }
    return true;
}

void MapLoad::SetCellsType() {
    for (CellInEditor* cell : cellInGameArray) ShowBrick(*cell);
}

void MapLoad::ChangeCellsType(CellInEditor* cell) {
    if (!cell) return;
    cell->Refresh();
    ShowBrick(*cell);
}
