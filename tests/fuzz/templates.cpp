// Reads layout files with arbitrary content, and builds the valid ones. Errors must be logged, and nothing may crash.
// To run: tests/fuzz/run templates

#include "engine/assets/reader.h"
#include "engine/assets/template.h"
#include "engine/base/files.h"

extern "C" int LLVMFuzzerTestOneInput(const unsigned char* data, std::size_t size) {
    Folders::content = "content";
    static const AssetKind& kind = *FindKind(typeid(Template));
    const AssetPtr asset = ReadAsset(kind, "fuzz.json", [&] { return std::string(data, data + size); });
    if (const auto layout = std::dynamic_pointer_cast<Template>(asset)) layout->Create().DestroyNow();
    return 0;
}
