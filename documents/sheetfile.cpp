/*
 * Connects sheet files on disk with the code that makes and reads workbook records. Writing
 * composes the records, wraps them in a compound file in memory and then replaces the file;
 * reading opens the compound file, copies its workbook stream and hands it to WorkbookReader.
 */
#include "documents/sheetfile.h"

#include "documents/SheetWriter.h"
#include "documents/WorkbookReader.h"
#include "platform/system/paths.h"
#include "platform/system/wholefile.h"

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
    // The stream is closed before its folder, which completes the compound file in memory; the
    // first failure skips the rest.
    const bool isWritten = gsf_output_write(workbook.get(), records.size(), reinterpret_cast<const guint8*>(records.data())) &&
                           gsf_output_close(workbook.get()) && gsf_output_close(GSF_OUTPUT(folder.get()));
    if (!isWritten) throw SheetError("The workbook could not be composed");
    auto* const memoryOutput = GSF_OUTPUT_MEMORY(memory.get());
    return {reinterpret_cast<const char*>(gsf_output_memory_get_bytes(memoryOutput)),
            static_cast<std::size_t>(gsf_output_size(memory.get()))};
}

// The stream had another name until Excel 95.
std::string RecordsOf(const char* path) {
    const Held<GsfInput> file(gsf_input_stdio_new(DiskPath(path).c_str(), nullptr));
    const Held<GsfInfile> folder(file ? gsf_infile_msole_new(file.get(), nullptr) : nullptr);
    if (!folder) throw SheetError("The file isn't there, or holds no workbook");
    for (const char* const name : {"Workbook", "Book"}) {
        const Held<GsfInput> workbook(gsf_infile_child_by_name(folder.get(), name));
        if (!workbook) continue;
        const auto size = static_cast<std::size_t>(gsf_input_size(workbook.get()));
        // Null means that not all bytes could be read; then the next name is tried. The bytes
        // belong to the input, so they are copied before it is released.
        const guint8* const bytes = gsf_input_read(workbook.get(), size, nullptr);
        if (bytes) return {reinterpret_cast<const char*>(bytes), size};
    }
    throw SheetError("The file holds no whole workbook");
}

}  // namespace

void WriteSheetFile(const char* path, const SheetTable& table) {
    // The workbook is finished in memory before the file is touched, so a table that no sheet can
    // hold leaves the old file as it is.
    if (!ReplaceFile(DiskPath(path), CompoundFile(SheetWriter(table).Records()))) throw SheetError("The file can't be written");
}

std::vector<Sheet> ReadSheetFile(const char* path) {
    // The reader works on a view of this string, which as a temporary lasts until the sheets are
    // taken.
    return WorkbookReader(RecordsOf(path)).TakeSheets();
}
