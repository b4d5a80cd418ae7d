#include "documents/sheetfile.h"

#include "documents/formularesults.h"
#include "documents/numbertext.h"
#include "documents/SheetWriter.h"
#include "platform/system/paths.h"
#include "platform/system/wholefile.h"
#include "platform/text/codepage.h"

#include <freexl.h>
#include <gsf/gsf.h>

#include <memory>

namespace {

struct Release {
    void operator()(void* object) const { g_object_unref(object); }
};
template <class Object>
using Held = std::unique_ptr<Object, Release>;

// The file format keeps its records in a file system of its own.
std::string CompoundFile(const std::string& records) {
    const Held<GsfOutput> memory(gsf_output_memory_new());
    const Held<GsfOutfile> folder(gsf_outfile_msole_new(memory.get()));
    const Held<GsfOutput> workbook(gsf_outfile_new_child(folder.get(), "Workbook", FALSE));
    const bool isWritten = gsf_output_write(workbook.get(), records.size(), reinterpret_cast<const guint8*>(records.data())) &&
                           gsf_output_close(workbook.get()) && gsf_output_close(GSF_OUTPUT(folder.get()));
    if (!isWritten) throw SheetError("The workbook could not be composed");
    auto* const memoryOutput = GSF_OUTPUT_MEMORY(memory.get());
    return {reinterpret_cast<const char*>(gsf_output_memory_get_bytes(memoryOutput)),
            static_cast<std::size_t>(gsf_output_size(memory.get()))};
}

std::string RecordsOf(const char* path) {
    const Held<GsfInput> file(gsf_input_stdio_new(DiskPath(path).c_str(), nullptr));
    const Held<GsfInfile> folder(file ? gsf_infile_msole_new(file.get(), nullptr) : nullptr);
    const Held<GsfInput> workbook(folder ? gsf_infile_child_by_name(folder.get(), "Workbook") : nullptr);
    if (!workbook) return {};
    const auto size = static_cast<std::size_t>(gsf_input_size(workbook.get()));
    const guint8* const bytes = gsf_input_read(workbook.get(), size, nullptr);
    return bytes ? std::string(reinterpret_cast<const char*>(bytes), size) : std::string();
}

void Check(int result) {
    if (result != FREEXL_OK) throw SheetError("The workbook can't be read, error " + std::to_string(result));
}

class Workbook {
public:
    explicit Workbook(const char* path) : m_opened(freexl_open(DiskPath(path).c_str(), &m_handle)) {}
    ~Workbook() { freexl_close(m_handle); }
    Workbook(const Workbook&) = delete;
    Workbook& operator=(const Workbook&) = delete;

    unsigned int Sheets() const {
        Check(m_opened);
        unsigned int sheets;
        Check(freexl_get_info(m_handle, FREEXL_BIFF_SHEET_COUNT, &sheets));
        return sheets;
    }

    Sheet Read(unsigned int number) const {
        const char* name;
        unsigned int rows;
        unsigned short columns;
        Check(freexl_get_worksheet_name(m_handle, static_cast<unsigned short>(number), &name));
        Check(freexl_select_active_worksheet(m_handle, static_cast<unsigned short>(number)));
        Check(freexl_worksheet_dimensions(m_handle, &rows, &columns));
        Sheet sheet{Cp949FromUtf8(name), {}};
        for (unsigned int row = 0; row < rows; ++row) {
            sheet.rows.emplace_back();
            for (unsigned short column = 0; column < columns; ++column) sheet.rows.back().push_back(Cell(row, column));
        }
        return sheet;
    }

private:
    CString Cell(unsigned int row, unsigned short column) const {
        FreeXL_CellValue cell;
        Check(freexl_get_cell_value(m_handle, row, column, &cell));
        switch (cell.type) {
            case FREEXL_CELL_INT: return CString::Formatted("%d", cell.value.int_value);
            case FREEXL_CELL_DOUBLE: return NumberText(cell.value.double_value);
            case FREEXL_CELL_TEXT:
            case FREEXL_CELL_SST_TEXT:
            case FREEXL_CELL_DATE:
            case FREEXL_CELL_DATETIME:
            case FREEXL_CELL_TIME: return Cp949FromUtf8(cell.value.text_value);
            default: return {};
        }
    }

    const void* m_handle = nullptr;
    int m_opened;
};

}  // namespace

void WriteSheetFile(const char* path, const SheetTable& table) {
    if (!ReplaceFile(DiskPath(path), CompoundFile(SheetWriter(table).Records()))) throw SheetError("The file can't be written");
}

std::vector<Sheet> ReadSheetFile(const char* path) {
    const Workbook workbook(path);
    std::vector<Sheet> sheets;
    for (unsigned int i = 0; i < workbook.Sheets(); ++i) sheets.push_back(workbook.Read(i));
    const auto formulas = ReadFormulaResults(RecordsOf(path));
    for (Sheet& sheet : sheets)
        if (const auto results = formulas.find(sheet.name); results != formulas.end())
            for (const auto& [row, column, text] : results->second)
                if (row < sheet.rows.size() && column < sheet.rows[row].size()) sheet.rows[row][column] = text;
    return sheets;
}
