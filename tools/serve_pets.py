#!/usr/bin/env python3
"""A local server for the pets' models.

If isLoadLocal is "false" in content/Services/Common.xml, the game downloads the models of all pets except the first. It
reads the server's address from content/data/petConfig.xml. With `--write FOLDER`, the files are written to that folder
instead, so that another server can be used.
"""
import argparse
import http.server
import pathlib
import re
import time

MODELS = pathlib.Path(__file__).parent.parent / "content/Pets/Model"


def bundle(number):
    """Returns the download for a pet: one object with its two templates, for the menu (empty here) and for the run."""
    model = (MODELS / f"Pet_Game_{number}.xml").read_text(encoding="utf-8")
    model = re.sub(r"<\?xml.*?\?>|<!--.*?-->", "", model, flags=re.S).strip()
    return f'<object name="pet{number}">\n<object name="Pet_UI_{number}"/>\n{model}\n</object>\n'.encode()


class Server(http.server.BaseHTTPRequestHandler):
    seconds = 0

    def do_GET(self):
        asked = re.fullmatch(r"/pets/V1/pet(\d+)\.korvat3d", self.path)
        if not asked or not (MODELS / f"Pet_Game_{asked[1]}.xml").exists():
            return self.send_error(404)
        data = bundle(asked[1])
        self.send_response(200)
        self.send_header("Content-Length", str(len(data)))
        self.end_headers()
        for part in range(10):
            self.wfile.write(data[len(data) * part // 10 : len(data) * (part + 1) // 10])
            time.sleep(self.seconds / 10)


if __name__ == "__main__":
    options = argparse.ArgumentParser(description=__doc__)
    options.add_argument("--port", type=int, default=8000)
    options.add_argument("--seconds", type=float, default=0, help="duration of each download")
    options.add_argument("--write", type=pathlib.Path, metavar="FOLDER")
    options = options.parse_args()
    if options.write:
        options.write.mkdir(parents=True, exist_ok=True)
        for number in range(2, 1 + len(list(MODELS.glob("Pet_Game_*.xml")))):
            (options.write / f"pet{number}.korvat3d").write_bytes(bundle(number))
    else:
        Server.seconds = options.seconds
        http.server.ThreadingHTTPServer(("127.0.0.1", options.port), Server).serve_forever()
