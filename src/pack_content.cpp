/*
 * Passes the two paths to `PackWriter`, and exits with 2 for wrong arguments or 1 for a standard
 * exception.
 */
#include <iostream>

#include "account/update/pack_writer.h"

int main(int argc, char** argv) {
    if (argc != 3) {
        std::cerr << "Writes the packs that players download: pack_content CONTENT PACKS\n";
        return 2;
    }
    try {
        PackWriter::Write(argv[1], argv[2]);
    } catch (const std::exception& error) {
        std::cerr << error.what() << '\n';
        return 1;
    }
}
