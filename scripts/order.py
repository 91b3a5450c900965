"""The order of the folders of src/, and of the features within theirs, as docs/design.md lists it."""
import re
import sys
from pathlib import Path

ROOT = Path(__file__).resolve().parent.parent
LISTS = re.findall(r"^`\S+` →.+?\n\n", (ROOT / "docs/design.md").read_text(), re.M | re.S)
FOLDERS, FEATURES = (re.findall(r"`(\S+)`", each) for each in LISTS)
ORDER = [place for folder in FOLDERS
         for place in ([f"features/{name}" for name in FEATURES] if folder == "features" else [folder])]


def place_of(path):
    """Returns the position of a file in the order; `path` is relative to src/."""
    for position, folder in enumerate(ORDER):
        if path.startswith(folder + "/"):
            return position
    sys.exit(f"docs/design.md does not say which folders src/{path} may use")
