"""The files that scripts write. With --check a script only tells whether they are up to date."""
import json
import sys
from pathlib import Path

import usage  # with --help a script does nothing else


def write(path, text):
    if path.exists() and path.read_text() == text:
        return
    if "--check" in sys.argv:
        sys.exit(f"{path.name} is out of date: run scripts/{Path(sys.argv[0]).name}")
    path.write_text(text)


def write_rows(path, rows):
    lines = ",\n".join(json.dumps(row, ensure_ascii=False) for row in rows)
    write(path, f"[\n{lines}\n]\n")
