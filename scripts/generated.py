"""Writes the files that scripts generate. With --check, only checks that they are up to date."""
import json
import sys
from pathlib import Path

import usage  # with --help, prints the script's help and exits


def write(path, text):
    if path.exists() and path.read_text() == text:
        return
    if "--check" in sys.argv:
        sys.exit(f"{path.name} is out of date: run scripts/{Path(sys.argv[0]).name}")
    path.write_text(text)


def write_rows(path, rows):
    lines = ",\n".join(json.dumps(row, ensure_ascii=False) for row in rows)
    write(path, f"[\n{lines}\n]\n")
